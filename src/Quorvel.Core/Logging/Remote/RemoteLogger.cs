using System.Globalization;
using static Quorvel.Core.LogFormatting;

namespace Quorvel.Core;

/// <summary>Sends every line to a developer's machine, unencrypted. It therefore only runs while an address is set, and log lines must not contain passwords or tokens.</summary>
public sealed class RemoteLogger : ICoreLoggerHandlerVerbose, ICoreLoggerHandlerLog, ICoreLoggerHandlerInfo, ICoreLoggerHandlerWarning,
    ICoreLoggerHandlerError, ICoreLoggerHandlerException, IDisposable
{
    const int Port = 6666;

    readonly UdpSend udp = new(GetLoggerIP(), Port);

    public RemoteLogger() => Instance = this;

    public static RemoteLogger? Instance { get; private set; }

    public static bool IsEnabled() => GetLoggerIP().Length > 0;
    public static string GetLoggerIP() => CoreLoggerInstaller.Host?.RemoteLoggerAddress ?? "";

    /// <summary>Takes effect at the next start.</summary>
    public static void Enable(string address)
    {
        if (CoreLoggerInstaller.Host is { } host)
            host.RemoteLoggerAddress = address;
    }

    public void Verbose(LogTag tag, string? message, object? context) => Send("VERBOSE", tag, message);
    public void Log(LogTag tag, string? message, object? context) => Send("LOG", tag, message);
    public void Info(LogTag tag, string? message, object? context) => Send("INFO", tag, message);
    public void Warning(LogTag tag, string? message, object? context) => Send("WARNING", tag, message);
    public void Error(LogTag tag, string? message, object? context) => Send("ERROR", tag, message);
    public void Exception(LogTag tag, Exception exception, object? context) => Send("EXCEPTION", tag, exception.Message);

    public void VerboseFormat(LogTag tag, object? context, string format, params object?[] args) => Send("VERBOSE", tag, Fill(format, args));
    public void LogFormat(LogTag tag, object? context, string format, params object?[] args) => Send("LOG", tag, Fill(format, args));
    public void InfoFormat(LogTag tag, object? context, string format, params object?[] args) => Send("INFO", tag, Fill(format, args));
    public void WarningFormat(LogTag tag, object? context, string format, params object?[] args) => Send("WARNING", tag, Fill(format, args));
    public void ErrorFormat(LogTag tag, object? context, string format, params object?[] args) => Send("ERROR", tag, Fill(format, args));

    /// <summary>Reports a start-up milestone with the current frame rate.</summary>
    public void Checkpoint(string name, int frameTime)
    {
        if (CoreLoggerInstaller.Host is not { } host)
            return;

        udp.Send(string.Create(
            CultureInfo.InvariantCulture,
            $"Checkpoint: {name} at: {(int)(host.SecondsSinceStart * 1000)} dev: {host.Platform} version: {host.Version} mem: 0 cpu: 0 "
            + $"fps: {(int)(1 / host.LastFrameSeconds)} frame: {host.FrameCount} frametime: {frameTime}"));
    }

    public void Dispose() => udp.Dispose();

    void Send(string level, LogTag tag, string? text) => udp.Send($"{TimingInfo.GetTimeStamp()} [{level}] {tag} {text}");
}
