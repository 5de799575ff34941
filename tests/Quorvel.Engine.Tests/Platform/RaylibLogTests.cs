using Raylib_cs;

namespace Quorvel.Engine.Tests;

public sealed class RaylibLogTests
{
    [Fact]
    public void Lines_of_the_window_library_come_from_any_thread_and_a_failing_listener_costs_only_itself()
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

        // What native code puts together itself: a picture that is not there.
        Raylib.LoadImage("/nowhere.png");
        Assert.Contains("/nowhere.png", lines[^1], StringComparison.Ordinal);
    }
}
