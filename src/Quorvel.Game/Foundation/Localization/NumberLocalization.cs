using System.Globalization;
using Quorvel.Core;
using Quorvel.Engine;
using static Quorvel.Localization.LocaKeys.Base;
using static Quorvel.Localization.LocaKeys.Features;

namespace Quorvel.Localization;

/// <summary>Formats numbers in a short form: 999, 1K, 1.9K, 1M. Digits are truncated, never rounded up, so that players don't see more than they have.</summary>
public static class NumberLocalization
{
    const double OneThousand = 1e3, OneMillion = 1e6, OneBillion = 1e9, OneTrillion = 1e12;

    // Wide placeholders, to check whether numbers fit into their labels.
    const string IntegralPlaceholder = "999.0 I", FloatingPlaceholder = "999.0 F";

    static bool debugMode;

    static CultureInfo Culture => CultureInfo.CurrentCulture;

    public static void SetDebugMode(bool status) => debugMode = status;

    public static string ToSimpleValue(int n) => ToSimpleValue((long)n);

    public static string ToSimpleValue(long n)
    {
        if (debugMode) return IntegralPlaceholder;
        if (n is > -1000 and < 1000) return n.ToString(Culture);
        var (value, key) = Shorten(n);
        return Loca.GetText(key, [value.ToString("0.#", Culture)]);
    }

    /// <summary>Shows <see cref="ToSimpleValue(long)"/> on a label without allocating a string, for numbers that change with every hit in a battle.</summary>
    public static void SetSimpleValue(this Text label, long n)
    {
        if (debugMode) label.Content = IntegralPlaceholder;
        else if (n is > -1000 and < 1000) label.SetFormatted("{0}", n);
        else
        {
            var (value, key) = Shorten(n);
            label.SetFormatted(Loca.GetText(key), value);
        }
    }

    static (double Value, string Key) Shorten(long n)
    {
        var (unit, key) = Math.Abs((double)n) switch
        {
            < OneMillion => (OneThousand, Numbers.Kilo),
            < OneBillion => (OneMillion, Numbers.Million),
            < OneTrillion => (OneBillion, Numbers.Billion),
            _ => (OneTrillion, Numbers.Trillion),
        };
        return (Trunc(n / unit, 1), key);
    }

    // Converted through decimal: as a float, 2.3 is slightly less, and would be truncated to 2.2.
    public static string ToSimpleValue(float x) => ToSimpleValue(MathF.Abs(x) < 1000 ? (double)(decimal)x : x);

    public static string ToSimpleValue(double x)
    {
        if (debugMode) return FloatingPlaceholder;
        return Math.Abs(x) < 1000 ? Trunc(x, 1).ToString("G", Culture) : ToSimpleValue((long)x);
    }

    public static string ToCapacity(long current, long maximum) => Loca.GetText(Numbers.Capacity, [current, maximum]);
    public static string ToAddedValue(long n) => Loca.GetText(Numbers.AddedValue, [n]);
    public static string ToStackCount(long n) => Loca.GetText(Numbers.StackCount, [n]);

    public static string ToProgress(long progress, long total, bool hasAdditionalSpacing = false) =>
        Loca.GetText(hasAdditionalSpacing ? Numbers.ProgressWide : Numbers.Progress, [progress, total]);

    public static string ToPercentage(long n) => Loca.GetText(Numbers.Percentage, [n]);

    /// <param name="fraction">0.5 is 50%.</param>
    public static string ToPercentage(double fraction, int decimalPlaces) =>
        FromNormalizedPercentage(Numbers.Percentage, fraction, decimalPlaces);

    /// <inheritdoc cref="ToPercentage(double, int)"/>
    public static string ToPercentage(Fix64 fraction, int decimalPlaces) => ToPercentage((float)fraction, decimalPlaces);

    public static string ToAddedPercentage(long n) => Loca.GetText(n < 0 ? Numbers.Percentage : Numbers.AddedPercentage, [n]);

    /// <inheritdoc cref="ToPercentage(double, int)"/>
    public static string ToAddedPercentage(double fraction, int decimalPlaces = 0) =>
        FromNormalizedPercentage(Numbers.AddedPercentage, fraction, decimalPlaces);

    /// <summary>Never shortened, however large.</summary>
    public static string FromNormalizedPercentage(string key, double fraction, int decimalPlaces) =>
        Loca.GetText(key, [(fraction * 100).ToString($"F{decimalPlaces}", Culture)]);

    // Levels are never shortened.
    public static string ToLevelText(int level) => DefaultValueFormatter.Fill(Loca.GetText(Generic.Level), level);
    public static string ToShortLevelText(int level) => DefaultValueFormatter.Fill(Loca.GetText(Unit.Level), level);

    public static string ToHourMinuteTimestamp(long seconds) => TimeSpan.FromSeconds(seconds).ToString(@"hh\:mm", Culture);
    public static string ToHourMinuteSecondsTimestamp(long seconds) => TimeSpan.FromSeconds(seconds).ToString(@"hh\:mm\:ss", Culture);

    /// <summary>Truncates towards zero.</summary>
    public static double Trunc(double value, int decimalPlaces)
    {
        double shift = Math.Pow(10, decimalPlaces);
        return Math.Truncate(value * shift) / shift;
    }
}

public static class SpecialStringLocalization
{
    public static string ToAddedValue(string text) => Loca.GetText(Numbers.AddedValue, [text]);
}
