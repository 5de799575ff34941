using System.Globalization;

namespace Quorvel.Core;

/// <summary>Times whose kind isn't UTC are treated as local time.</summary>
public static class DateTimeExtensions
{
    /// <summary>Whole seconds since 1970, rounded down. Seeds and save files use them.</summary>
    public static long ToEpochSeconds(this DateTime date) =>
        (date.ToUniversalTime().Ticks / TimeSpan.TicksPerSecond) - (DateTime.UnixEpoch.Ticks / TimeSpan.TicksPerSecond);

    public static DateTime FromEpochSeconds(long seconds) => DateTimeOffset.FromUnixTimeSeconds(seconds).UtcDateTime;

    /// <summary>Milliseconds since 1970, including fractions.</summary>
    public static double ToDouble(this DateTime date) => (date.ToUniversalTime() - DateTime.UnixEpoch).TotalMilliseconds;

    /// <summary>Hundredths of a second since the year 1, a point, and the remaining ticks without leading zeros.</summary>
    public static string ToSerializableString(this DateTime dateTime)
    {
        const long ticksPerHundredth = TimeSpan.TicksPerSecond / 100;
        var (hundredths, rest) = Math.DivRem(dateTime.ToUniversalTime().Ticks, ticksPerHundredth);
        return string.Create(CultureInfo.InvariantCulture, $"{hundredths}.{rest}");
    }

    /// <summary>The short date in the current culture.</summary>
    public static string ToCultureString(this DateTime dateTime) => dateTime.ToString("d", CultureInfo.CurrentCulture);
}
