using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorvel.Engine;

/// <summary>Forwards the window library's messages to the log instead of the terminal.</summary>
static unsafe class RaylibLog
{
    /// <summary>Call it before the window opens, as messages matter most when that fails.</summary>
    internal static void Listen()
    {
        // Below this level the library reports each step of a start; filtered out, these lines aren't even formatted.
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // The address of a static method: unlike a delegate, it can't be collected while native code holds it.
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
            // An exception that reaches native code would end the process.
        }
    }
}
