using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Records;

namespace Quorvel.Localization;

/// <summary>
/// All texts that the game shows, by key. Numbers among the parameters are shown in their short form. Names that players gave belong into
/// <see cref="Engine.Text.Escape"/> first, or a name with a tag in it changes the label.
/// </summary>
public static class Loca
{
    const string Default = "default";

    static ILocalizationService Texts => LocalizationService.Instance;

    public static string GetText(string key, int pluralCount = 0) => Texts.GetText(key, pluralCount);

    public static string GetText(string key, object[] parameters, int pluralCount = 0) => Texts.GetText(key, parameters, pluralCount);

    /// <inheritdoc cref="GetText(string, object[], int)"/>
    public static string GetText(string key, object[] parameters, long pluralCount) => GetText(key, parameters, unchecked((int)pluralCount));

    /// <summary>For texts that may be left out.</summary>
    public static string? GetTextOrNull(string key) =>
        Texts.IsValidKey(key) ? Texts.GetText(key)
        : LocalizationSettings.Instance is { DebugSettings.ShowLocaFromDevJsont: true, DevLocaData: { } dev } ? dev.GetItem(key)?.GetForm(1)
        : null;

    public static string GetFeatureName(string feature) => GetText("Base.UnlockableFeatures." + feature);
    public static string? GetQuestlineStoryStart(string id) => GetTextOrNull($"Base.Questlines.{id}_Start");
    public static string? GetQuestlineStoryFinish(string id) => GetTextOrNull($"Base.Questlines.{id}_Finish");

    public static string GetResourceTypeName(string? type, int count = 0) =>
        GetText(string.IsNullOrEmpty(type) ? "Base.Generic.Resource" : "Features.Resources.Type." + type, count);

    public static string GetRewardTypeName(string? id) => GetGameDesignString("Base.RewardTypes.{0}_Name", id);
    public static string GetRewardTypeDescription(string? id) => GetGameDesignString("Base.RewardTypes.{0}_Desc", id);
    public static string GetShopOfferName(string? id) => GetGameDesignString("Base.ShopOffers.{0}_Name", id);
    public static string GetRole(string? roleDefinitionId) => GetGameDesignString("Base.AllianceRoles.{0}_Name", roleDefinitionId);
    public static string GetAnnouncementType(AnnouncementType type) => GetGameDesignString("Base.AnnouncementCenter.{0}_Name", type.ToString());

    /// <param name="keyFormat">With {0} where the id stands.</param>
    public static string GetGameDesignString(string keyFormat, string? id, int pluralCount = 0) =>
        GetText(keyFormat.Replace("{0}", string.IsNullOrEmpty(id) ? Default : id), pluralCount);

    /// <param name="localizedNameRequired">In the player's language, not in its own.</param>
    public static string GetLocaleName(Locale locale, bool localizedNameRequired = false) => GetLocaleName(locale.ToString(), localizedNameRequired);

    /// <inheritdoc cref="GetLocaleName(Locale, bool)"/>
    public static string GetLocaleName(string localeName, bool localizedNameRequired = false) => GetText(
        localeName == nameof(Locale.Unknown) ? "Base.Locales.AllLanguages"
        : localizedNameRequired ? "Base.LocalizedLocales." + localeName
        : "Base.Locales." + localeName);

    public static string GetAllianceAdmissionType(AllianceAdmissionType type) => GetText("Base.AllianceSetDetailsPanel." + type switch
    {
        AllianceAdmissionType.Closed => "Closed",
        AllianceAdmissionType.Request => "WithApplication",
        _ => "Open",
    });

    public static string GetPortalError(string error) => GetText("Base.PortalError." + error);
    public static string GetAccountRegionName(string marketId) => GetText("Base.SelectRegionPopup." + marketId.ToUpperInvariant());
    public static string GetMonsterName(string id, int pluralCount = 0) => GetText("Base.Monsters.Names." + id, pluralCount);
    public static string GetMonsterCategory(MonsterCategory category, int pluralCount = 0) => GetText($"Base.MonsterCategory.{category}", pluralCount);
    public static string GetSpellName(string id) => GetText("Features.Spells.Names." + id);

    // Spells are the only items so far, and they have names of their own.
    public static string GetInventoryItemName(string id) => "undefined: " + id;
    public static string GetInventoryItemDescription(string id) => "undefined: " + id;

    /// <summary>"1h 20m": one or two units, whatever says enough.</summary>
    /// <param name="alwaysShowVerbosePairs">Always two: "1h 0m".</param>
    public static string GetTime(TimeSpan duration, bool alwaysShowVerbosePairs = false)
    {
        var time = GetHumanizedDuration(duration);
        string form = (time, alwaysShowVerbosePairs) switch
        {
            ({ Days: >= 1 }, true) => "DaysHoursVerbose",
            ({ Days: >= 1 }, false) => "Days",
            ({ Hours: >= 1 }, true) => "HoursMinutesVerbose",
            ({ Hours: >= 1 }, false) => time.Minutes == 0 ? "Hours" : "HoursMinutes",
            (_, true) => "MinutesSecondsVerbose",
            ({ Minutes: >= 1 }, false) => time.Seconds == 0 ? "Minutes" : "MinutesSeconds",
            _ => "Seconds",
        };
        return GetText("Base.Generic." + form, [time]);
    }

    /// <summary>Every unit down to the seconds.</summary>
    public static string GetMilitaryTime(TimeSpan duration)
    {
        var time = GetHumanizedDuration(duration);
        string form = time switch
        {
            { Days: >= 1 } => "DaysHoursMinutesSeconds",
            { Hours: >= 1 } => "HoursMinutesSeconds",
            { Minutes: >= 1 } => "MinutesSeconds",
            _ => "Seconds",
        };
        return GetText("Base.Generic." + form, [time]);
    }

    /// <summary>"2 h 5 min ago"</summary>
    public static string GetElapsedTime(TimeSpan duration)
    {
        string form = duration switch
        {
            { Days: >= 1 } => "ElapsedTimeDaysHours",
            { Hours: >= 1 } => "ElapsedTimeHoursMinutes",
            { Minutes: >= 1 } => "ElapsedTimeMinutes",
            _ => "ElapsedTimeBelowAMinute",
        };
        return DefaultValueFormatter.Fill(GetText("Base.Time." + form), duration);
    }

    /// <summary>Whole seconds, rounded up: a countdown shows 1 until it is over.</summary>
    public static TimeSpan GetHumanizedDuration(TimeSpan duration) => TimeSpan.FromSeconds(MathF.Ceiling((float)duration.TotalSeconds));
}
