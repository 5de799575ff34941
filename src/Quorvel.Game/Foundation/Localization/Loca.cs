using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Records;
using static Quorvel.Localization.LocaKeys;

namespace Quorvel.Localization;

/// <summary>
/// The game's texts by key. Numeric parameters are shown in their short form. Escape names chosen by players with <see cref="Engine.Text.Escape"/>
/// first, or tags in them would format the label.
/// </summary>
public static class Loca
{
    const string Default = "default";

    static ILocalizationService Texts => LocalizationService.Instance;

    public static string GetText(string key, int pluralCount = 0) => Texts.GetText(key, pluralCount);

    public static string GetText(string key, object[] parameters, int pluralCount = 0) => Texts.GetText(key, parameters, pluralCount);

    /// <inheritdoc cref="GetText(string, object[], int)"/>
    public static string GetText(string key, object[] parameters, long pluralCount) =>
        GetText(key, parameters, unchecked((int)pluralCount));

    /// <summary>For optional texts.</summary>
    public static string? GetTextOrNull(string key) =>
        Texts.IsValidKey(key) ? Texts.GetText(key)
        : LocalizationSettings.Instance is { DebugSettings.ShowLocaFromDevJsont: true, DevLocaData: { } dev } ? dev.GetItem(key)?.GetForm(1)
        : null;

    public static string GetFeatureName(string feature) => GetText($"{Base.UnlockableFeatures.UnlockableFeaturesKey}.{feature}");
    public static string? GetQuestlineStoryStart(string id) => GetTextOrNull($"{Base.Questlines.QuestlinesKey}.Questline_{id}_Start");
    public static string? GetQuestlineStoryFinish(string id) => GetTextOrNull($"{Base.Questlines.QuestlinesKey}.Questline_{id}_Finish");

    public static string GetResourceTypeName(string? type, int count = 0) =>
        GetText(string.IsNullOrEmpty(type) ? Base.Generic.Resource : $"{Features.Resources.Type.TypeKey}.{type}", count);

    public static string GetRewardTypeName(string? id) => GetGameDesignString(Base.RewardTypes.RewardTypesKey + ".{0}_Name", id);
    public static string GetRewardTypeDescription(string? id) => GetGameDesignString(Base.RewardTypes.RewardTypesKey + ".{0}_Desc", id);
    public static string GetShopOfferName(string? id) => GetGameDesignString(Base.ShopOffers.ShopOffersKey + ".{0}_Name", id);
    public static string GetRole(string? roleDefinitionId) =>
        GetGameDesignString(Base.AllianceRoles.AllianceRolesKey + ".{0}_Name", roleDefinitionId);
    public static string GetAnnouncementType(AnnouncementType type) =>
        GetText($"{Base.AnnouncementCenter.AnnouncementCenterKey}.{type}_Name");

    /// <param name="keyFormat">With {0} as the placeholder for the id.</param>
    public static string GetGameDesignString(string keyFormat, string? id, int pluralCount = 0) =>
        GetText(keyFormat.Replace("{0}", string.IsNullOrEmpty(id) ? Default : id), pluralCount);

    /// <param name="localizedNameRequired">True for the name in the player's language, false for the locale's own name for itself.</param>
    public static string GetLocaleName(Locale locale, bool localizedNameRequired = false) =>
        GetLocaleName(locale.ToString(), localizedNameRequired);

    /// <inheritdoc cref="GetLocaleName(Locale, bool)"/>
    public static string GetLocaleName(string localeName, bool localizedNameRequired = false) => GetText(
        localeName == nameof(Locale.Unknown) ? Base.Locales.AllLanguages
        : localizedNameRequired ? $"{Base.LocalizedLocales.LocalizedLocalesKey}.{localeName}"
        : $"{Base.Locales.LocalesKey}.{localeName}");

    public static string GetAllianceAdmissionType(AllianceAdmissionType type) => GetText(type switch
    {
        AllianceAdmissionType.Closed => Base.AllianceSetDetailsPanel.Closed,
        AllianceAdmissionType.Request => Base.AllianceSetDetailsPanel.WithApplication,
        _ => Base.AllianceSetDetailsPanel.Open,
    });

    public static string GetPortalError(string error) => GetText($"{Base.PortalError.PortalErrorKey}.{error}");
    public static string GetAccountRegionName(string marketId) =>
        GetText($"{Base.SelectRegionPopup.SelectRegionPopupKey}.{marketId.ToUpperInvariant()}");
    public static string GetMonsterName(string id, int pluralCount = 0) => GetText($"{Base.Monsters.Names.NamesKey}.{id}", pluralCount);
    public static string GetMonsterCategory(MonsterCategory category, int pluralCount = 0) =>
        GetText($"{Base.MonsterCategory.MonsterCategoryKey}.{category}", pluralCount);
    public static string GetSpellName(string id) => GetText($"{Features.Spells.Names.NamesKey}.{id}");

    // Placeholders: spells are the only items so far, and use GetSpellName.
    public static string GetInventoryItemName(string id) => "undefined: " + id;
    public static string GetInventoryItemDescription(string id) => "undefined: " + id;

    /// <summary>A duration in one or two units, such as "1h 20m".</summary>
    /// <param name="alwaysShowVerbosePairs">Always use two units: "1h 0m".</param>
    public static string GetTime(TimeSpan duration, bool alwaysShowVerbosePairs = false)
    {
        var time = GetHumanizedDuration(duration);
        string key = (time, alwaysShowVerbosePairs) switch
        {
            ({ Days: >= 1 }, true) => Base.Generic.DaysHoursVerbose,
            ({ Days: >= 1 }, false) => Base.Generic.Days,
            ({ Hours: >= 1 }, true) => Base.Generic.HoursMinutesVerbose,
            ({ Hours: >= 1 }, false) => time.Minutes == 0 ? Base.Generic.Hours : Base.Generic.HoursMinutes,
            (_, true) => Base.Generic.MinutesSecondsVerbose,
            ({ Minutes: >= 1 }, false) => time.Seconds == 0 ? Base.Generic.Minutes : Base.Generic.MinutesSeconds,
            _ => Base.Generic.Seconds,
        };
        return GetText(key, [time]);
    }

    /// <summary>A duration with every unit down to the seconds.</summary>
    public static string GetMilitaryTime(TimeSpan duration)
    {
        var time = GetHumanizedDuration(duration);
        string key = time switch
        {
            { Days: >= 1 } => Base.Generic.DaysHoursMinutesSeconds,
            { Hours: >= 1 } => Base.Generic.HoursMinutesSeconds,
            { Minutes: >= 1 } => Base.Generic.MinutesSeconds,
            _ => Base.Generic.Seconds,
        };
        return GetText(key, [time]);
    }

    /// <summary>"2 h 5 min ago"</summary>
    public static string GetElapsedTime(TimeSpan duration)
    {
        string key = duration switch
        {
            { Days: >= 1 } => Base.Time.ElapsedTimeDaysHours,
            { Hours: >= 1 } => Base.Time.ElapsedTimeHoursMinutes,
            { Minutes: >= 1 } => Base.Time.ElapsedTimeMinutes,
            _ => Base.Time.ElapsedTimeBelowAMinute,
        };
        return DefaultValueFormatter.Fill(GetText(key), duration);
    }

    /// <summary>Rounds up to whole seconds, so that a countdown shows 1 until it ends.</summary>
    public static TimeSpan GetHumanizedDuration(TimeSpan duration) => TimeSpan.FromSeconds(MathF.Ceiling((float)duration.TotalSeconds));
}
