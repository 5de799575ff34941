using Newtonsoft.Json;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Logging;

public enum LoggerNative
{
    Native_Window = 0,
}

/// <summary>Forwards log lines from native code to the game's logger, so that the same settings and handlers apply.</summary>
static class CoreLoggerService
{
    internal static void InitializeOnLoad()
    {
        var listener = new CoreLoggerNativeBridge();
        Diagnostics.NativeSink = (kind, text) =>
        {
            string line = JsonConvert.SerializeObject(new { EnumType = typeof(LoggerNative).FullName, Tag = nameof(LoggerNative.Native_Window), Message = text });
            switch (kind)
            {
                case LogKind.Log: listener.Native_CoreLogger_Log(line); break;
                case LogKind.Warning: listener.Native_CoreLogger_Warning(line); break;
                default: listener.Native_CoreLogger_Error(line); break;
            }
        };
    }
}
