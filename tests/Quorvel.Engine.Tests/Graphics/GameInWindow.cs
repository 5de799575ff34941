using System.Diagnostics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Quorvel.Engine.Tests;

/// <summary>Runs the engine in a real window, so that a test sees what a player sees. Starts a virtual display if there is none.</summary>
sealed partial class GameInWindow : IDisposable
{
    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)] private static partial int setenv(string name, string value, int overwrite);

    static Process? display;
    readonly WindowHost host = new();
    readonly string data = Directory.CreateTempSubdirectory("quorvel-window-").FullName;

    public GameInWindow(int width, int height, string? assets = null)
    {
        if (Environment.GetEnvironmentVariable("DISPLAY") == null && display == null) StartDisplay();
        GameLoop.Start(host, new() { Assets = assets ?? data, DataPath = data, ScreenSize = (width, height), FirstScene = "" });
        Diagnostics.Output = (kind, text, _) => { if (kind >= LogKind.Error) Errors.Add(text); };
    }

    public List<string> Errors { get; } = [];

    /// <summary>The size for the next start. It is saved when the window is closed, so it is only available after that.</summary>
    public string RememberedSize { get; private set; } = "";

    /// <summary>Runs frames as fast as possible.</summary>
    public void Run(int frames, float seconds = 1 / 30f)
    {
        for (int i = 0; i < frames; i++)
        {
            GameLoop.Step(seconds);
            host.EndFrame(100_000);
        }
    }

    /// <summary>Runs frames until everything is loaded.</summary>
    public T[] Load<T>(IEnumerable<Task<T>> loads)
    {
        var all = loads.ToArray();
        while (!Array.TrueForAll(all, static l => l.IsCompleted)) Run(1);
        return [.. all.Select(static l => l.Result)];
    }

    /// <summary>Runs one more frame and returns a screenshot.</summary>
    public SKBitmap Shoot()
    {
        GameLoop.Step(1 / 30f);
        var picture = SKBitmap.Decode(ScreenCapture.Grab());
        host.EndFrame(100_000);
        return picture;
    }

    public void Dispose()
    {
        GameLoop.Shutdown();
        RememberedSize = File.ReadAllText(Path.Combine(data, "window.txt"));
        Directory.Delete(data, true);
    }

    /// <summary>The display server exits with its last client, which is this process.</summary>
    static void StartDisplay()
    {
        display = Process.Start(
            new ProcessStartInfo("Xvfb", ["-displayfd", "1", "-screen", "0", "1280x1480x24", "-nolisten", "tcp", "-terminate"])
            {
                RedirectStandardOutput = true, RedirectStandardError = true
            })!;
        _ = setenv("DISPLAY", ":" + display.StandardOutput.ReadLine(), 1);
    }
}
