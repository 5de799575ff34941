namespace Quorvel.Engine.Tests;

public sealed class DiagnosticsTests
{
    [Fact]
    public void Diagnostics_provide_counters_a_scene_dump_and_a_log()
    {
        using var game = HeadlessHost.Start();
        var panel = new SceneObject("panel");
        panel.Add<AudioSource>().Enabled = false;
        new SceneObject("child").Transform.SetParent(panel.Transform);
        panel.SetActive(false);
        using (Diagnostics.Scope("Thinking")) Thread.Sleep(2);
        game.Frame();
        Assert.Equal(("2", "n/a"), (Diagnostics.Show("Objects"), Diagnostics.Show("Polygons")));
        Assert.InRange(Diagnostics.Counter("Thinking")!.Value, 1.9, 1000);
        Assert.Contains("Start (active)\n  panel (off): AudioSource (off)\n    child:\n", Diagnostics.DumpScene());

        // A sink that passes its lines on to the console: each is printed once, with a stack trace where that is enabled.
        Diagnostics.Sink = static (kind, text, context) => Diagnostics.Print(kind, $"[Game] {text}", context);
        Diagnostics.SetStackTrace(LogKind.Error, true);
        var lines = new List<(string Text, string? Trace)>();
        Diagnostics.Output = (_, text, trace) => lines.Add((text, trace));
        Diagnostics.Error("oh");
        Diagnostics.Log("ah");
        Assert.Equal(["[Game] oh", "[Game] ah"], lines.Select(line => line.Text));
        Assert.Contains(nameof(DiagnosticsTests), lines[0].Trace, StringComparison.Ordinal);
        Assert.Null(lines[1].Trace);
    }
}
