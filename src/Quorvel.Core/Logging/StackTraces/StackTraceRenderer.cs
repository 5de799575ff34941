using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text;

namespace Quorvel.Core;

/// <summary>Appends a stack trace to console lines. The settings select the implementation.</summary>
public abstract class StackTraceRenderer
{
    /// <summary>The engine's own logging class, for lines that don't start at <see cref="CoreLogger"/>.</summary>
    const string EngineLoggerClass = "Quorvel.Engine.Diagnostics";

    static readonly ConcurrentDictionary<LogType, bool> IsEnabled = new(Enum.GetValues<LogType>().Select(type => KeyValuePair.Create(type, true)));

    public static void SetStackTraceEnabled(LogType logType, bool isEnabled) => IsEnabled[logType] = isEnabled;
    public static bool GetStackTraceEnabled(LogType logType) => IsEnabled[logType];

    /// <summary>Disables the engine's own stack traces, except for exceptions.</summary>
    public virtual void Initialize(ILoggerHost host)
    {
        foreach (var logType in Enum.GetValues<LogType>())
        {
            if (logType != LogType.Exception)
                host.SetStackTraceEnabled(logType, false);
        }
    }

    public void Render(LogType logType, StringBuilder text)
    {
        if (GetStackTraceEnabled(logType))
            AppendStackTrace(text);
    }

    protected virtual void AppendStackTrace(StringBuilder text)
    {
    }

    /// <summary>The index of the logger's outermost frame: frames inside the logger don't help to find the caller.</summary>
    protected static int FindLoggerEntryPointIndex(StackFrame[] frames) =>
        Math.Max(0, Array.FindLastIndex(frames, frame => frame.GetMethod()?.DeclaringType is { } type && (type.Name == nameof(CoreLogger) || type.FullName == EngineLoggerClass)));
}

/// <summary>Leaves stack traces to the engine.</summary>
public sealed class EngineStackTraceRenderer : StackTraceRenderer
{
    public override void Initialize(ILoggerHost host)
    {
    }
}

/// <summary>Lists one caller per line, with its line in the source.</summary>
public sealed class CustomStackTraceRenderer : StackTraceRenderer
{
    /// <summary>No-break spaces, which consoles that trim lines keep.</summary>
    const string TextIndent = "\u00A0\u00A0";

    public bool ShowNamespace { get; set; }
    public bool ShowParameterNames { get; set; } = true;
    public bool IndentFrames { get; set; } = true;

    protected override void AppendStackTrace(StringBuilder text)
    {
        text.AppendLine();
        var frames = new StackTrace(fNeedFileInfo: true).GetFrames();
        var renderer = new StackFrameRenderer { RenderFullClassType = ShowNamespace, RenderParameterNames = ShowParameterNames };
        foreach (var frame in frames.AsSpan(FindLoggerEntryPointIndex(frames)))
        {
            text.Append(IndentFrames ? TextIndent : "");
            renderer.RenderFrame(text, frame);
            text.AppendLine();
        }
    }
}

/// <summary>The runtime's own text, without source lines.</summary>
public sealed class FastStackTraceRenderer : StackTraceRenderer
{
    protected override void AppendStackTrace(StringBuilder text)
    {
        var entryPoint = FindLoggerEntryPointIndex(new StackTrace().GetFrames());
        text.AppendLine().Append(new StackTrace(entryPoint + 1));
    }
}
