using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorvel.Engine;

/// <summary>Hands on what the window library would write to the terminal by itself.</summary>
static unsafe class RaylibLog
{
    /// <summary>Before the window opens: a start that fails has the most to tell.</summary>
    internal static void Listen()
    {
        // Below this level the library tells each step of a start: it need not even put those lines together.
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // The address of a static method: nothing that could be collected while native code holds it.
        Raylib.SetTraceLogCallback(&OnLine);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void OnLine(int level, sbyte* format, sbyte* arguments)
    {
        try
        {
            Diagnostics.NativeSink((TraceLogLevel)level switch
            {
                TraceLogLevel.Warning => LogKind.Warning,
                TraceLogLevel.Error or TraceLogLevel.Fatal => LogKind.Error,
                _ => LogKind.Log,
            }, Logging.GetLogMessage((nint)format, (nint)arguments));
        }
        catch
        {
            // An exception that leaves into native code ends the process, and no line is worth that.
        }
    }
}
