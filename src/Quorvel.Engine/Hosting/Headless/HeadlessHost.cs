using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;

namespace Quorvel.Engine;

/// <summary>Runs the whole game without window, sound or waiting. Only <see cref="Step"/> and <see cref="Frame"/> advance the time.</summary>
public sealed class HeadlessHost : IHost, IDisposable
{
    const float FrameSeconds = 1 / 30f;
    const int LastLines = 30;
    const int RealMillisecondsForFiles = 10_000;

    /// <summary>The engine is static, so tests that start a game wait for each other.</summary>
    static readonly SemaphoreSlim onlyOne = new(1);
    static int holder;

    List<InputEvent> happened = [], happening = [];
    readonly List<string> errors = [], lines = [];
    readonly EngineOptions options;
    readonly string folder = Path.Combine(Path.GetTempPath(), $"quorvel-{Guid.NewGuid():N}");
    bool closed;

    HeadlessHost(EngineOptions options) => this.options = options;

    /// <summary>Starts the game; the first frame runs with the first <see cref="Step"/>.</summary>
    public static HeadlessHost Start(EngineOptions? options = null)
    {
        if (holder == Environment.CurrentManagedThreadId)
            throw new InvalidOperationException("The game that this test started earlier is still running; dispose it first.");
        onlyOne.Wait();
        holder = Environment.CurrentManagedThreadId;
        var host = new HeadlessHost(options ?? new());
        Diagnostics.Output = host.Listen;
        try { GameLoop.Start(host, host.options); }
        catch
        {
            host.Dispose();
            throw;
        }
        return host;
    }

    /// <summary>Every error and exception logged since the start.</summary>
    public IReadOnlyList<string> Errors => errors;

    /// <summary>Simulates touches.</summary>
    public TouchScript Touch => Input.Script;

    /// <summary>Sends a window event in the next frame, such as a change of focus, minimising or closing.</summary>
    public void Happen(InputKind kind) => happened.Add(new(kind));

    /// <summary>Advances with the steps, and can be set.</summary>
    public DateTime UtcNow { get; set; } = new(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>Runs frames of the usual length for the given time; the last one may be shorter.</summary>
    public void Step(float seconds)
    {
        for (float left = seconds; left > 1e-4f; left -= FrameSeconds) Frame(Math.Min(left, FrameSeconds));
    }

    /// <summary>Runs one frame of exactly the given length.</summary>
    public void Frame(float seconds = FrameSeconds)
    {
        Seconds += seconds;
        UtcNow += TimeSpan.FromSeconds(seconds);
        GameLoop.Step(seconds);
    }

    /// <summary>
    /// Runs an action within a frame, as the game does. Anything awaited outside of a frame belongs to the test runner, which would wait for work
    /// that only further frames can do. Throws what the action throws; otherwise a failed assertion would only be logged.
    /// </summary>
    public void Do(Action action)
    {
        ExceptionDispatchInfo? failure = null;
        MainThread.Post(() =>
        {
            try { action(); }
            catch (Exception e) { failure = ExceptionDispatchInfo.Capture(e); }
        });
        Frame();
        failure?.Throw();
    }

    /// <summary>Runs frames until the condition holds, and fails with the latest log lines if it never does.</summary>
    public void RunUntil(Func<bool> condition, float maxSeconds, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        long patience = Environment.TickCount64 + RealMillisecondsForFiles;
        for (float left = maxSeconds; !condition(); left -= FrameSeconds)
        {
            if (left <= 0)
            {
                // Files load in real time: on a busy machine, thousands of frames pass before one is read.
                if (Environment.TickCount64 > patience)
                    throw new TimeoutException($"Timed out after {maxSeconds} s, waiting for: {what}\nLast lines of the log:\n{string.Join('\n', lines)}");
                Thread.Sleep(1);
            }
            Frame();
        }
    }

    public void Dispose()
    {
        if (closed) return;
        closed = true;
        try
        {
            GameLoop.Shutdown();
            DeleteFolder();
        }
        finally
        {
            Diagnostics.Output = Diagnostics.ToConsole;
            holder = 0;
            onlyOne.Release();
        }
    }

    /// <summary>Tries repeatedly, as a save that began in the last frame may still be writing there.</summary>
    void DeleteFolder()
    {
        const int Attempts = 50;
        for (int attempt = 1; Directory.Exists(folder); attempt++)
            try { Directory.Delete(folder, true); }
            catch (IOException) when (attempt < Attempts) { Thread.Sleep(10); }
    }

    void Listen(LogKind kind, string text, string? trace)
    {
        lock (lines)
        {
            if (kind >= LogKind.Error) errors.Add(text);
            if (lines.Count == LastLines) lines.RemoveAt(0);
            lines.Add($"[{kind}] {text}");
        }
    }

    // The members of IHost.

    public void Open(EngineOptions options)
    {
        var (width, height) = options.ScreenSize ?? (1080, 1920);
        Screen.Set(width, height);
    }

    public double Seconds { get; private set; }
    public string DataPath => folder;
    public FrameInput Poll()
    {
        (happening, happened) = (happened, happening);
        happened.Clear();
        return new(0, happening);
    }

    public IGpu? Gpu => null;
    public IAudioOut? Audio { get; set; }
    public IFontMetrics Fonts { get; } = new FontMetrics();
    public IClipboard Clipboard { get; } = new Paper();
    public void OpenUrl(string absoluteUrl) => OpenedUrls.Add(absoluteUrl);
    public SystemInfo Info { get; } = new("Headless", Environment.OSVersion.VersionString, "Test", "Quorvel", "en", "US", MemoryMb: 8192);

    /// <summary>The addresses that a browser would have opened.</summary>
    public List<string> OpenedUrls { get; } = [];

    sealed class Paper : IClipboard
    {
        public string Text { get; set; } = "";
    }
}
