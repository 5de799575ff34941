namespace Quorvel.Core;

public static class TimeSpanExtensions
{
    public static TimeSpan Min(this TimeSpan first, TimeSpan second) => first < second ? first : second;

    public static TimeSpan Max(this TimeSpan first, TimeSpan second) => first > second ? first : second;

    /// <summary>Whole seconds, rounded towards negative infinity.</summary>
    public static long TotalSecondsLong(this TimeSpan timeSpan) => (long)Math.Floor(timeSpan.TotalSeconds);

    public static bool IsZero(this TimeSpan timeSpan) => timeSpan == TimeSpan.Zero;
}
