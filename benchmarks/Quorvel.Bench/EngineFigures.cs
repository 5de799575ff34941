using System.Diagnostics;
using Quorvel.Engine;
using Raylib_cs;

namespace Quorvel.Bench;

/// <summary>Measures the cost of the window. Both sides of a comparison run in separate processes, in turns, and their best rounds count.</summary>
static class EngineFigures
{
    const int Rounds = 3;

    /// <summary>In frames. All lasting memory is allocated during the warm-up.</summary>
    const int WarmUp = 120, Frames = 300;
    const double LongestLoad = 60;

    public static void Measure()
    {
        Print("quads.vs.spritebatch", Compare(() => Ask(nameof(QuadsOfTheGame)), () => Ask(nameof(QuadsOfSpriteBatch))));
        Print("frame.alloc", Ask(nameof(MemoryOfGallery)));
        Print("start.vs.window", Compare(FirstFrameOfGame, () => SecondsTo("", Environment.ProcessPath!, nameof(EmptyWindow))));
    }

    /// <summary>Answers as a child process: measures what it is asked for, and prints a single number.</summary>
    public static bool TryAnswer(string question)
    {
        Func<double>? answer = question switch
        {
            nameof(QuadsOfTheGame) => QuadsOfTheGame.Measure,
            nameof(QuadsOfSpriteBatch) => QuadsOfSpriteBatch.Measure,
            nameof(MemoryOfGallery) => MemoryOfGallery,
            nameof(EmptyWindow) => EmptyWindow,
            _ => null
        };
        if (answer != null) Console.WriteLine(answer());
        return answer != null;
    }

    static void Print(string name, double value) => Console.WriteLine($"{name}: {value:0.##}");

    static double Compare(Func<double> ours, Func<double> theirs)
    {
        double a = double.MaxValue, b = double.MaxValue;
        for (int i = 0; i < Rounds; i++) (a, b) = (Math.Min(a, ours()), Math.Min(b, theirs()));
        return a / b;
    }

    static double Ask(string question)
    {
        using var process = Begin(Environment.ProcessPath!, question);
        double? found = null;
        while (process.StandardOutput.ReadLine() is { } line) found ??= double.TryParse(line, out double n) ? n : null;
        process.WaitForExit();
        return process.ExitCode == 0 && found is { } figure ? figure : throw new InvalidOperationException($"{question} did not print a number.");
    }

    static Process Begin(string program, params string[] words) => Process.Start(new ProcessStartInfo(program, words) { RedirectStandardOutput = true })!;

    /// <summary>The time a program takes to write a line. Its own clock wouldn't do, as a process knows its start time only to a hundredth of a second.</summary>
    static double SecondsTo(string mark, string program, params string[] words)
    {
        long start = Stopwatch.GetTimestamp();
        using var process = Begin(program, words);
        while (!(process.StandardOutput.ReadLine() ?? throw new InvalidOperationException($"{program} never drew a frame.")).Contains(mark, StringComparison.Ordinal)) { }
        double seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        process.Kill();
        process.WaitForExit();
        return seconds;
    }

    /// <summary>Uses the build that ./play starts, with a new player.</summary>
    static double FirstFrameOfGame()
    {
        string data = Directory.CreateTempSubdirectory("quorvel-bench-").FullName;
        double seconds = SecondsTo(WindowHost.FirstFrameMark, Path.Combine(Root(), "out", "game", "quorvel"), "--size", "720x1280", "--data", data);
        Directory.Delete(data, true);
        return seconds;
    }

    static double EmptyWindow()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitWindow(720, 1280, "empty");
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.Black);
        Raylib.EndDrawing();
        return WindowHost.SecondsSinceStart;
    }

    static double MemoryOfGallery()
    {
        var host = new WindowHost();
        string data = Directory.CreateTempSubdirectory("quorvel-bench-").FullName;
        GameLoop.Start(host, new()
        {
            Assets = Path.Combine(Root(), "assets"), DataPath = data, ScreenSize = (720, 1280), FirstScene = "Gallery", Assemblies = [typeof(GameMarker).Assembly]
        });
        while (!Scenes.IsLoaded("Gallery"))
        {
            if (Time.RealNow > LongestLoad) throw new TimeoutException("The gallery did not load in time.");
            Step(1);
        }
        Step(WarmUp);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Step(Frames);
        long taken = GC.GetAllocatedBytesForCurrentThread() - before;
        GameLoop.Shutdown();
        Directory.Delete(data, true);
        return (double)taken / Frames;

        void Step(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                GameLoop.Step(1 / 30f);
                host.EndFrame(1000);
            }
        }
    }

    internal static string Root()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Quorvel.slnx"))) folder = folder.Parent!;
        return folder.FullName;
    }
}
