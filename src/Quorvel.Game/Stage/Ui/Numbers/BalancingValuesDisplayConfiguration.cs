using System.Globalization;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Ui;

public enum FormattingType
{
    NumberWithFraction = 0,
    Percentage = 1,
    NumberPerSecond = 2,
    Hidden = 3,
    Seconds = 4,
}

/// <summary>How the values of the game design are formatted for the player.</summary>
public sealed class BalancingValuesDisplayConfiguration : ConfigAsset
{
    [AuthoredType("BalancingValueDisplay")]
    public sealed class Entry
    {
        [Authored] public string ValueName { get; private set; } = "";
        [Authored] public FormattingType FormattingType { get; private set; }
    }

    [Authored] List<Entry> entries = [];

    /// <summary>Values that are misleading on power-ups without their description: "+1 Targets" actually changes the jobs of the whole team.</summary>
    [Authored] List<string> hiddenOnPowerUps = [];

    public FormattingType GetFormattingType(string valueName) =>
        entries.Find(entry => entry.ValueName == valueName)?.FormattingType ?? FormattingType.NumberWithFraction;

    public bool IsHidden(string valueName) => GetFormattingType(valueName) == FormattingType.Hidden;
    public bool IsHiddenOnPowerUps(string valueName) => IsHidden(valueName) || hiddenOnPowerUps.Contains(valueName);
    public string FormatValue(string valueName, Fix64 value) => FormatValue(GetFormattingType(valueName), value);

    public static string FormatValue(FormattingType type, Fix64 value) => type switch
    {
        FormattingType.NumberWithFraction => FormatWithFraction(value),
        FormattingType.Percentage => Loca.GetText(LocaKeys.Base.Numbers.Percentage, [FormatWithFraction(value * 100)]),
        FormattingType.NumberPerSecond => Loca.GetText(LocaKeys.Base.Generic.PerSecond, [FormatWithFraction(value)]),
        FormattingType.Seconds => Loca.GetText(LocaKeys.Base.Generic.Seconds, [FormatWithFraction(value)]),
        _ => ((decimal)value).ToString("0.##########", CultureInfo.CurrentCulture),
    };

    public static string FormatWithFraction(Fix64 value) => ((decimal)value).ToString("0.##", CultureInfo.CurrentCulture);
}
