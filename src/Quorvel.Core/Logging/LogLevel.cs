namespace Quorvel.Core;

public enum LogLevel
{
    Verbose = 0,
    Log = 1,
    Info = 2,
    Warning = 3,
    Error = 4,
    Exception = 5,
}

/// <summary>A level as a type, which lets an interpolated message check it before formatting anything.</summary>
public interface ILogLevel
{
    static abstract LogLevel Level { get; }
}

public static class LogLevels
{
    public readonly struct Verbose : ILogLevel
    {
        public static LogLevel Level => LogLevel.Verbose;
    }

    public readonly struct Log : ILogLevel
    {
        public static LogLevel Level => LogLevel.Log;
    }

    public readonly struct Info : ILogLevel
    {
        public static LogLevel Level => LogLevel.Info;
    }

    public readonly struct Warning : ILogLevel
    {
        public static LogLevel Level => LogLevel.Warning;
    }

    public readonly struct Error : ILogLevel
    {
        public static LogLevel Level => LogLevel.Error;
    }
}
