using System.Runtime.CompilerServices;

namespace Quorvel.Engine;

/// <summary>
/// The whole game without window, sound or waiting. Time moves only by <see cref="Step"/>, so a test sees every frame it wants to see.
/// </summary>
public sealed class HeadlessHost : IHost, IDisposable
{
    const float FrameSeconds = 1 / 30f;
    const int LastLines = 30;
    const int RealMillisecondsForFiles = 10_000;

    /// <summary>The engine is one for the process: tests that start a game wait for each other.</summary>
    static readonly SemaphoreSlim onlyOne = new(1);
    static int holder;

    List<InputEvent> happened = [], happening = [];
    readonly List<string> errors = [], lines = [];
    readonly EngineOptions options;
    readonly string folder = Path.Combine(Path.GetTempPath(), $"quorvel-{Guid.NewGuid():N}");
    bool closed;

    HeadlessHost(EngineOptions options) => this.options = options;

    /// <summary>Starts the game; its first frame comes with the first <see cref="Step"/>.</summary>
    public static HeadlessHost Start(EngineOptions? options = null)
    {
        if (holder == Environment.CurrentManagedThreadId)
            throw new InvalidOperationException("The game that this test started before still runs: dispose it first.");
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

    /// <summary>The fingers of the test.</summary>
    public TouchScript Touch => Input.Script;

    /// <summary>Makes something happen to the window in the next frame: it gains or loses focus, is minimised or closed.</summary>
    public void Happen(InputKind kind) => happened.Add(new(kind));

    /// <summary>Runs on with the steps, and can be set.</summary>
    public DateTime UtcNow { get; set; } = new(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>Runs the given time in frames of the usual length, the last one shorter where the time does not fit.</summary>
    public void Step(float seconds)
    {
        for (float left = seconds; left > 1e-4f; left -= FrameSeconds) Frame(Math.Min(left, FrameSeconds));
    }

    /// <summary>One frame, exactly as long as given.</summary>
    public void Frame(float seconds = FrameSeconds)
    {
        Seconds += seconds;
        UtcNow += TimeSpan.FromSeconds(seconds);
        GameLoop.Step(seconds);
    }

    /// <summary>
    /// Runs it within a frame, as the game itself would. What is awaited outside of one belongs to the test runner, which then waits for work
    /// that only further frames would do.
    /// </summary>
    public void Do(Action action)
    {
        MainThread.Post(action);
        Frame();
    }

    /// <summary>Frames until it is so; fails with what the game logged last.</summary>
    public void RunUntil(Func<bool> condition, float maxSeconds, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        long patience = Environment.TickCount64 + RealMillisecondsForFiles;
        for (float left = maxSeconds; !condition(); left -= FrameSeconds)
        {
            if (left <= 0)
            {
                // Files come in real time: on a busy machine thousands of frames pass before one is read.
                if (Environment.TickCount64 > patience)
                    throw new TimeoutException($"Not within {maxSeconds} s: {what}\nThe last lines:\n{string.Join('\n', lines)}");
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

    /// <summary>A save that began in the last frame may still be writing there.</summary>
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

    // What the engine asks of a host.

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
    public IAudioOut? Audio => null;
    public IFontMetrics Fonts { get; } = new FontMetrics();
    public IClipboard Clipboard { get; } = new Paper();
    public void OpenUrl(string absoluteUrl) => OpenedUrls.Add(absoluteUrl);
    public SystemInfo Info { get; } = new("Headless", Environment.OSVersion.VersionString, "Test", "Quorvel", "en", "US",
        MemoryMb: 8192, Environment.ProcessorCount, "none");

    /// <summary>What a browser would have shown.</summary>
    public List<string> OpenedUrls { get; } = [];

    sealed class Paper : IClipboard
    {
        public string Text { get; set; } = "";
    }
}
