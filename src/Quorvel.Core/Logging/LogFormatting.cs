using System.Globalization;

namespace Quorvel.Core;

public static class LogFormatting
{
    /// <summary>Formats a message for a sink. Returns an invalid format unchanged, since a faulty log line must not break the game.</summary>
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
