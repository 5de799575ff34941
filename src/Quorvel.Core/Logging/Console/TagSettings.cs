using System.Numerics;

namespace Quorvel.Core;

/// <summary>The levels that the console shows for a tag, and the tag's prefix.</summary>
public sealed class TagSettings
{
    public static readonly TagSettings Default = new()
    {
        Tag = CoreLogger.LoggerCoreLogger.CoreLogger_General,
        UseColor = false,
        Verbose = true,
        Log = true,
        Info = true,
        Warning = true,
        Error = true,
        Exception = true,
    };

    public string TagName { get; set; } = "";
    public string CategoryName { get; set; } = "";
    public Enum? Tag { get; init; }

    /// <summary>For tools that show lines in colour; the console does not.</summary>
    public bool UseColor { get; set; } = true;
    public Vector4 Color { get; set; } = Vector4.One;

    public bool Verbose { get; set; }
    public bool Log { get; set; }
    public bool Info { get; set; }
    public bool Warning { get; set; }
    public bool Error { get; set; }
    public bool Exception { get; set; }

    internal bool IsStillValid { get; set; } = true;

    public bool IsEnabled(LogLevel logLevel) => logLevel switch
    {
        LogLevel.Verbose => Verbose,
        LogLevel.Log => Log,
        LogLevel.Info => Info,
        LogLevel.Warning => Warning,
        LogLevel.Error => Error,
        LogLevel.Exception => Exception,
        _ => throw new ArgumentOutOfRangeException(nameof(logLevel), logLevel, null),
    };
}
