namespace Quorvel.Engine;

public enum LogKind { Log, Warning, Error, Assert, Exception }

public static class Diagnostics
{
    /// <summary>Where log lines go; the game puts its own logger here.</summary>
    public static Action<LogKind, string, EngineObject?> Sink { get; set; } = ToConsole;

    /// <summary>Hears every line, whoever the sink is.</summary>
    internal static event Action<LogKind, string>? Written;

    public static void Log(string text, EngineObject? context = null) => Write(LogKind.Log, text, context);
    public static void Warning(string text, EngineObject? context = null) => Write(LogKind.Warning, text, context);
    public static void Error(string text, EngineObject? context = null) => Write(LogKind.Error, text, context);

    public static void Exception(Exception e, EngineObject? context = null) =>
        Write(LogKind.Exception, context == null ? e.ToString() : $"{(context is Component { Owner: { } o } ? o.Path : context.Name)}: {e}", context);

    public static void Write(LogKind kind, string text, EngineObject? context = null)
    {
        Written?.Invoke(kind, text);
        Sink(kind, text, context);
    }

    /// <summary>The sink without a game.</summary>
    public static void ToConsole(LogKind kind, string text, EngineObject? context) => (kind == LogKind.Log ? Console.Out : Console.Error).WriteLine($"[{kind}] {text}");

    [OnEngineStart]
    internal static void Reset() => Sink = ToConsole;
}
