using System.Globalization;

namespace Quorvel.Core;

public static class LogFormatting
{
    /// <summary>For sinks: a format that does not fit is taken as it stands, since a slip in a log line must not break the game.</summary>
    public static string Fill(string format, object?[] args)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, format, args);
        }
        catch (FormatException)
        {
            return format;
        }
    }
}
