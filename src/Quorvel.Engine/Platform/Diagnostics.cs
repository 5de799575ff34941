using System.Globalization;
using System.Text;

namespace Quorvel.Engine;

public enum LogKind { Log, Warning, Error, Assert, Exception }

/// <summary>What the engine and the game tell those who want to know how it goes.</summary>
public static partial class Diagnostics
{
    static readonly bool[] withStackTrace = new bool[Enum.GetValues<LogKind>().Length];

    /// <summary>Where log lines go; the game puts its own logger here, which may end in <see cref="Print"/>.</summary>
    public static Action<LogKind, string, EngineObject?> Sink { get; set; } = Print;

    /// <summary>Exceptions arrive whole: whoever collects them wants more than their text.</summary>
    public static Action<Exception, EngineObject?> ExceptionSink { get; set; } = PrintException;

    /// <summary>Lines of the libraries below the engine. They come from any thread.</summary>
    public static Action<LogKind, string> NativeSink { get; set; } = PrintNative;

    /// <summary>The end of the road: the console, or a host that collects lines. Last come the calls that led there, if they are wanted.</summary>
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

    /// <summary>Whether lines of this kind end with the calls that led to them. Exceptions bring their own.</summary>
    public static void SetStackTrace(LogKind kind, bool on) => withStackTrace[(int)kind] = on;

    internal static void ToConsole(LogKind kind, string text, string? trace) =>
        (kind == LogKind.Log ? Console.Out : Console.Error).WriteLine(trace == null ? $"[{kind}] {text}" : $"[{kind}] {text}\n{trace}");

    /// <summary>All objects of all scenes with their components, as a text.</summary>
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

    /// <summary>Before anything else starts: others add their counters.</summary>
    internal static void Reset()
    {
        Sink = Print;
        ExceptionSink = PrintException;
        NativeSink = PrintNative;
        Array.Clear(withStackTrace);
        ResetCounters();
    }
}
