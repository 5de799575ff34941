using System.Globalization;
using System.Text;

namespace Quorvel.Core;

/// <summary>The timestamp of a log line: local time and frame number.</summary>
public static class TimingInfo
{
    [ThreadStatic]
    static StringBuilder? reused;

    /// <summary>Appends a timestamp such as [09:05:03.007:f1234].</summary>
    public static StringBuilder AppendTimestamp(StringBuilder text) => AppendTimestamp(text, DateTime.Now);

    public static string GetTimeStamp()
    {
        reused ??= new StringBuilder();
        return AppendTimestamp(reused.Clear()).ToString();
    }

    public static string GetFrameCount()
    {
        try
        {
            return CoreLoggerInstaller.Host?.FrameCount.ToString(CultureInfo.InvariantCulture) ?? "N/A";
        }
        catch (Exception)
        {
            // The engine only counts frames for the main thread, but any thread may log.
            return "N/A";
        }
    }

    internal static StringBuilder AppendTimestamp(StringBuilder text, DateTime time) =>
        text.Append(CultureInfo.InvariantCulture, $"[{time:HH:mm:ss.fff}:f{GetFrameCount()}]");
}
