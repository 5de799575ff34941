using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text;

namespace Quorvel.Core;

/// <summary>How a console line ends: the settings choose one of these.</summary>
public abstract class StackTraceRenderer
{
    /// <summary>The engine's own way to log, for lines that do not begin at our logger.</summary>
    const string EngineLoggerClass = "Quorvel.Engine.Diagnostics";

    static readonly ConcurrentDictionary<LogType, bool> IsEnabled = new(Enum.GetValues<LogType>().Select(type => KeyValuePair.Create(type, true)));

    public static void SetStackTraceEnabled(LogType logType, bool isEnabled) => IsEnabled[logType] = isEnabled;
    public static bool GetStackTraceEnabled(LogType logType) => IsEnabled[logType];

    /// <summary>From now on our trace is the only one; exceptions keep the engine's.</summary>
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

    /// <summary>The outermost frame of the logger: what lies within it helps nobody who looks for the caller.</summary>
    protected static int FindLoggerEntryPointIndex(StackFrame[] frames) =>
        Math.Max(0, Array.FindLastIndex(frames, frame => frame.GetMethod()?.DeclaringType is { } type && (type.Name == nameof(CoreLogger) || type.FullName == EngineLoggerClass)));
}

/// <summary>Leaves the traces to the engine.</summary>
public sealed class EngineStackTraceRenderer : StackTraceRenderer
{
    public override void Initialize(ILoggerHost host)
    {
    }
}

/// <summary>Names every caller in a line of its own, with the place in the source.</summary>
public sealed class CustomStackTraceRenderer : StackTraceRenderer
{
    /// <summary>Consoles that trim lines leave no-break spaces alone.</summary>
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

/// <summary>The runtime's own text, without looking up the source.</summary>
public sealed class FastStackTraceRenderer : StackTraceRenderer
{
    protected override void AppendStackTrace(StringBuilder text)
    {
        var entryPoint = FindLoggerEntryPointIndex(new StackTrace().GetFrames());
        text.AppendLine().Append(new StackTrace(entryPoint + 1));
    }
}
