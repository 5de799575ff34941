using System.Globalization;
using System.Text;

namespace Quorvel.Engine;

public enum LogKind { Log, Warning, Error, Assert, Exception }

/// <summary>The log and the performance counters of the engine and the game.</summary>
public static partial class Diagnostics
{
    static readonly bool[] withStackTrace = new bool[Enum.GetValues<LogKind>().Length];

    /// <summary>Receives log lines. The game sets its own logger, which may pass them on to <see cref="Print"/>.</summary>
    public static Action<LogKind, string, EngineObject?> Sink { get; set; } = Print;

    /// <summary>Receives exceptions as objects, since crash reports need more than their text.</summary>
    public static Action<Exception, EngineObject?> ExceptionSink { get; set; } = PrintException;

    /// <summary>Receives log lines of native libraries, from any thread.</summary>
    public static Action<LogKind, string> NativeSink { get; set; } = PrintNative;

    /// <summary>The final output: the console, or a host that collects lines. The last argument is the stack trace, if it is enabled.</summary>
    internal static Action<LogKind, string, string?> Output { get; set; } = ToConsole;

    public static void Log(string text, EngineObject? context = null) => Sink(LogKind.Log, text, context);
    public static void Warning(string text, EngineObject? context = null) => Sink(LogKind.Warning, text, context);
    public static void Error(string text, EngineObject? context = null) => Sink(LogKind.Error, text, context);

    public static void Exception(Exception e, EngineObject? context = null) => ExceptionSink(e, context);

    static void PrintNative(LogKind kind, string text) => Print(kind, text);

    /// <summary>Writes an exception to the console, with the object in which it happened.</summary>
    public static void PrintException(Exception e, EngineObject? context = null)
    {
        string? where = context is Component { Owner: { } o } ? o.Path : context?.Name;
        Print(LogKind.Exception, where == null ? e.ToString() : $"{where}: {e}", context);
    }

    /// <summary>Writes a line to the console, whatever the sink is.</summary>
    public static void Print(LogKind kind, string text, EngineObject? context = null) =>
        Output(kind, text, withStackTrace[(int)kind] ? Environment.StackTrace : null);

    /// <summary>Sets whether lines of this kind end with a stack trace. Exceptions have their own.</summary>
    public static void SetStackTrace(LogKind kind, bool on) => withStackTrace[(int)kind] = on;

    internal static void ToConsole(LogKind kind, string text, string? trace) =>
        (kind == LogKind.Log ? Console.Out : Console.Error).WriteLine(trace == null ? $"[{kind}] {text}" : $"[{kind}] {text}\n{trace}");

    /// <summary>Lists all objects of all scenes with their components.</summary>
    public static string DumpScene()
    {
        var text = new StringBuilder();
        foreach (var scene in Scenes.Loaded)
        {
            text.Append(CultureInfo.InvariantCulture, $"{scene.Name}{(scene == Scenes.Active ? " (active)" : "")}\n");
            foreach (var t in scene.Roots) Dump(t, 1);
        }
        text.Append("Surviving objects\n");
        foreach (var t in Scenes.Kept) Dump(t, 1);
        return text.ToString();

        void Dump(Transform t, int depth)
        {
            text.Append(' ', depth * 2).Append(t.Owner.Name);
            if (!t.Owner.ActiveSelf) text.Append(" (off)");
            text.Append(':');
            foreach (var c in t.Owner.Components)
                if (c is not Transform) text.Append(' ').Append(c.GetType().Name).Append(c.Enabled ? "" : " (off)");
            text.Append('\n');
            foreach (var child in t.Children) Dump(child, depth + 1);
        }
    }

    /// <summary>Must run before anything else starts, because other systems add their counters.</summary>
    internal static void Reset()
    {
        Sink = Print;
        ExceptionSink = PrintException;
        NativeSink = PrintNative;
        Array.Clear(withStackTrace);
        ResetCounters();
    }
}
