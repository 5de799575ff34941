using System.Collections;

namespace Quorvel.Engine;

public sealed class Routine
{
    public bool IsRunning { get; internal set; }
    public Exception? Error { get; internal set; }
}

static class Routines
{
    internal static Routine Start(Component owner, IEnumerator steps) => throw new NotImplementedException();
    internal static void Stop(Routine? r) { }
    internal static void Stop(Component owner, IEnumerator steps) { }
    internal static void StopAll(Component owner) { }
    internal static void Step() { }
    internal static void EndOfFrame() { }
}
