namespace Quorvel.Engine;

public enum LogKind { Log, Warning, Error, Assert, Exception }

public static class Diagnostics
{
    /// <summary>Where log lines go; the game puts its own logger here.</summary>
    public static Action<LogKind, string, EngineObject?> Sink { get; set; } = static (kind, text, _) => Console.Error.WriteLine($"[{kind}] {text}");

    public static void Log(string text, EngineObject? context = null) => Sink(LogKind.Log, text, context);
    public static void Warning(string text, EngineObject? context = null) => Sink(LogKind.Warning, text, context);
    public static void Error(string text, EngineObject? context = null) => Sink(LogKind.Error, text, context);

    public static void Exception(Exception e, EngineObject? context = null) =>
        Sink(LogKind.Exception, context == null ? e.ToString() : $"{(context is Component c ? c.Owner.Path : context.Name)}: {e}", context);
}
