using Raylib_cs;

namespace Quorvel.Engine.Tests;

public sealed class RaylibLogTests
{
    [Fact]
    public void Native_log_lines_may_come_from_any_thread_and_survive_a_failing_sink()
    {
        using var game = HeadlessHost.Start();
        List<string> lines = [];
        Diagnostics.NativeSink = (kind, text) =>
        {
            lines.Add($"{kind} {text}");
            if (lines.Count == 1) throw new InvalidOperationException("The disk is full.");
        };
        RaylibLog.Listen();

        var other = new Thread(() =>
        {
            Raylib.TraceLog(TraceLogLevel.Warning, "no gamepad");
            GC.Collect();
            Raylib.TraceLog(TraceLogLevel.Info, "chatter");
            Raylib.TraceLog(TraceLogLevel.Error, "no shader");
        });
        other.Start();
        other.Join();
        Assert.Equal(["Warning no gamepad", "Error no shader"], lines);

        // A message that native code formats itself: a missing picture.
        Raylib.LoadImage("/nowhere.png");
        Assert.Contains("/nowhere.png", lines[^1], StringComparison.Ordinal);
    }
}
