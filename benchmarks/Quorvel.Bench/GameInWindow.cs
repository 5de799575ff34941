using System.Diagnostics;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Bench;

/// <summary>The whole game with a new player, in a real window.</summary>
sealed class GameInWindow : IDisposable
{
    const float FrameSeconds = 1 / 30f;
    const double LongestWait = 120;

    readonly WindowHost host = new();
    readonly string data = Directory.CreateTempSubdirectory("quorvel-bench-").FullName;

    public GameInWindow(params string[] args)
    {
        // The game's log would mix with the figures.
        Diagnostics.Output = static (kind, text, trace) =>
        {
            if (kind != LogKind.Log) Diagnostics.ToConsole(kind, text, trace);
        };
        GameLoop.Start(host, new()
        {
            Assets = Path.Combine(EngineFigures.Root(), "assets"),
            DataPath = data,
            ScreenSize = (720, 1280),
            Args = args,
            Assemblies = [typeof(GameMarker).Assembly],
        });
    }

    public void Dispose()
    {
        GameLoop.Shutdown();
        Directory.Delete(data, recursive: true);
    }

    public void Play(int frames)
    {
        for (; frames > 0; frames--)
        {
            GameLoop.Step(FrameSeconds);
            host.EndFrame(1000);
        }
    }

    public void PlayUntil(Func<bool> condition)
    {
        var start = Stopwatch.GetTimestamp();
        while (!condition())
        {
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > LongestWait)
                throw new TimeoutException("The game did not reach the expected state in time.");
            Play(1);
        }
    }

    /// <param name="beforeEach">Called before each frame, for example to move a finger.</param>
    public void Measure(string name, int frames, Action? beforeEach = null)
    {
        var milliseconds = new double[frames];
        var work = Environment.CpuUsage.TotalTime;
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            beforeEach?.Invoke();
            Play(1);
            milliseconds[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        var allocated = GC.GetAllocatedBytesForCurrentThread() - before;
        work = Environment.CpuUsage.TotalTime - work;
        Array.Sort(milliseconds);
        Console.WriteLine($"{name}.frame.p50: {milliseconds[frames / 2]:F1}");
        Console.WriteLine($"{name}.frame.p95: {milliseconds[frames * 95 / 100]:F1}");
        // On all cores together. Unlike the other figures, this one hardly depends on what else the machine does.
        Console.WriteLine($"{name}.frame.work: {work.TotalMilliseconds / frames:F1}");
        Console.WriteLine($"{name}.frame.alloc: {allocated / frames}");
    }
}
