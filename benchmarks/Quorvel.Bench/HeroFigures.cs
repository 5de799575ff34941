using System.Diagnostics;
using Quorvel.Engine;

namespace Quorvel.Bench;

/// <summary>Measures three hundred heroes in their idle animation, and the time for creating one more.</summary>
static class HeroFigures
{
    const int Heroes = 300;
    const int Frames = 300;

    public static void Measure()
    {
        using var game = HeadlessHost.Start();
        var load = AssetSystem.Load<SceneObject>("hero");
        game.Frame();
        var hero = load.Result ?? throw load.Error!;
        var copies = MeasureEach(Heroes, () => hero.Clone());
        game.Step(2);

        var before = GC.GetAllocatedBytesForCurrentThread();
        var frame = MeasureEach(Frames, () => AnimationSystem.Step(1 / 30f));
        var allocated = (GC.GetAllocatedBytesForCurrentThread() - before) / Frames;
        Console.WriteLine($"heroes.{Heroes}: {frame.TotalMilliseconds:F2}");
        Console.WriteLine($"heroes.alloc: {allocated}");
        Console.WriteLine($"heroes.copy: {copies.TotalMilliseconds:F3}");
    }

    static TimeSpan MeasureEach(int times, Action action)
    {
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < times; i++)
            action();
        return Stopwatch.GetElapsedTime(start) / times;
    }
}
