using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorvel.Engine;

/// <summary>Thrown if there is no usable display; the message says what to do about it.</summary>
public sealed class NoDisplayException(string message) : Exception(message);

/// <summary>Runs the game in a window, with sound and mouse.</summary>
public class WindowHost : IHost, IClipboard
{
    const int FirstWidth = 720, FirstHeight = 1280;

    /// <summary>In a smaller window, text is unreadable and buttons are too small to hit.</summary>
    const int SmallestWidth = 270, SmallestHeight = 480;

    /// <summary>Follows the remembered size of a maximised window.</summary>
    const string MaximizedMark = "maximized";

    /// <summary>The usable percentage of a screen's height; the desktop needs the rest.</summary>
    const int PartOfDesktop = 88;

    /// <summary>The largest width ÷ height of the play area; a wider window shows bars beside it.</summary>
    const float WidestShape = 3f / 4;

    /// <summary>Begins the log line with the startup time.</summary>
    internal const string FirstFrameMark = "First frame after";

    readonly Stopwatch clock = Stopwatch.StartNew();
    WindowInput input = null!;
    RaylibGpu? gpu;
    Task<RaylibAudio?> audio = Task.FromResult<RaylibAudio?>(null);
    SystemInfo? info;
    string sizeFile = "";
    double lastPoll, nextFrame;
    PosixSignalRegistration[] signals = [];
    volatile bool toldToEnd;
    (int Width, int Height) window;

    /// <summary>The size when neither maximised nor minimised, for the next start.</summary>
    (int Width, int Height, bool IsMaximized) remembered;
    RectInt area;

    internal static double SecondsSinceStart => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;

    public IGpu? Gpu => gpu;
    public IAudioOut? Audio => audio.Result;
    public IFontMetrics Fonts => field ??= new FontMetrics();
    public IClipboard Clipboard => this;
    public virtual DateTime UtcNow => DateTime.UtcNow;
    public string DataPath => Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Quorvel");

    public SystemInfo Info => info ??= Describe();

    public void Open(EngineOptions options)
    {
        var clicks = X11Clicks.Connect()
            ?? throw new NoDisplayException(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is { Length: > 0 }
                ? "This desktop cannot show X11 windows. Install the package xwayland."
                : "No display found. Set DISPLAY, or start the game with ./play, which provides a virtual display.");
        NativeHeap.ReturnLargeBlocks();
        RaylibLog.Listen();
        // The sound device takes as long to open as the window, and the loading picture is needed right after it, so all load at once.
        audio = Task.Run(RaylibAudio.Open);
        LoadingPicture.Read(options.Assets);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | ConfigFlags.HiddenWindow);
        sizeFile = Path.Combine(options.DataPath ?? DataPath, "window.txt");
        var (width, height) = options.ScreenSize ?? (FirstWidth, FirstHeight);
        Raylib.InitWindow(width, height, "Quorvel");
        if (!Raylib.IsWindowReady()) throw new NoDisplayException("OpenGL is not available on this display. Some remote desktops do not support it.");
        Raylib.SetExitKey(KeyboardKey.Null);
        ShowIcon(Path.Combine(options.Assets, "icon.png"));
        if (options.ScreenSize == null) FitToDesktop();
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        // Updates the size of a maximised window. Without this empty frame, software OpenGL cuts off the loading picture if the window has grown.
        Raylib.EndDrawing();
        gpu = new();
        input = new(clicks);
        Measure();
        // When terminated from outside, the game saves as if its window had been closed.
        signals = [.. new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP }.Select(signal => PosixSignalRegistration.Create(signal, EndSoon))];

        void EndSoon(PosixSignalContext context) => context.Cancel = toldToEnd = true;
    }

    public FrameInput Poll()
    {
        double now = clock.Elapsed.TotalSeconds;
        float seconds = (float)(now - lastPoll);
        lastPoll = now;
        return new(seconds, input.Take());
    }

    public virtual void EndFrame(int framesPerSecond)
    {
        Raylib.EndDrawing();
        if (nextFrame == 0) Engine.Diagnostics.Log(string.Create(CultureInfo.InvariantCulture, $"{FirstFrameMark} {SecondsSinceStart:F2} s"));
        Read();
        double now = clock.Elapsed.TotalSeconds, length = 1.0 / Math.Max(1, framesPerSecond);
        // A late frame delays the following ones instead of shortening them.
        nextFrame = Math.Max(nextFrame + length, now);
        for (double left; (left = nextFrame - clock.Elapsed.TotalSeconds) > 0; Read())
        {
            Thread.Sleep(left > 0.005 ? 4 : 1);
            Raylib.PollInputEvents();
        }
    }

    public void Close()
    {
        foreach (var signal in signals) signal.Dispose();
        Remember();
        audio.Result?.Close();
        gpu = null;
        Raylib.CloseWindow();
    }

    public void OpenUrl(string absoluteUrl)
    {
        // Other systems find the browser themselves.
        var browser = OperatingSystem.IsLinux() ? new ProcessStartInfo("xdg-open", [absoluteUrl]) { RedirectStandardError = true } : new(absoluteUrl) { UseShellExecute = true };
        try { Process.Start(browser)?.Dispose(); }
        catch (Win32Exception e) { Engine.Diagnostics.Warning($"Could not open {absoluteUrl} in a browser: {e.Message}"); }
    }

    /// <summary>The library returns null if the clipboard is empty or contains a picture.</summary>
    string IClipboard.Text { get => Raylib.GetClipboardText_() ?? ""; set => Raylib.SetClipboardText(value); }

    static void ShowIcon(string file)
    {
        if (!File.Exists(file)) return;
        var icon = Raylib.LoadImage(file);
        Raylib.SetWindowIcon(icon);
        Raylib.UnloadImage(icon);
    }

    void Read()
    {
        if (Raylib.IsWindowResized()) Measure();
        // Not in the same poll, as a maximised window may get its new size before its state.
        else if (!Raylib.IsWindowMinimized()) remembered = Raylib.IsWindowMaximized() ? remembered with { IsMaximized = true } : (window.Width, window.Height, false);
        input.Read(area, window.Height);
        if (!toldToEnd) return;
        toldToEnd = false;
        input.Add(new(InputKind.CloseRequested));
    }

    void Measure()
    {
        window = (Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        // The play area never gets a width of 0, as layouts computed from that would never recover.
        int width = Math.Max(1, Math.Min(window.Width, (int)(window.Height * WidestShape)));
        area = new((window.Width - width) / 2, 0, width, window.Height);
        (gpu!.Window, gpu.PlayArea) = (window, area);
        Screen.Set(area.Width, area.Height);
    }

    void FitToDesktop()
    {
        int monitor = Raylib.GetCurrentMonitor(), screenWidth = Raylib.GetMonitorWidth(monitor), screenHeight = Raylib.GetMonitorHeight(monitor);
        int highest = screenHeight * PartOfDesktop / 100;
        Raylib.SetWindowMinSize(SmallestWidth, SmallestHeight);
        // At first as high as the desktop allows, because a fixed size would be tiny on a high-resolution screen.
        remembered = Remembered() ?? (highest * FirstWidth / FirstHeight, highest, false);
        var (width, height, _) = remembered;
        if (height > highest) (width, height) = (width * highest / height, highest);
        // The size may come from a wider desktop.
        width = Math.Min(width, screenWidth);
        Raylib.SetWindowSize(width, height);
        var corner = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowPosition((int)corner.X + ((screenWidth - width) / 2), (int)corner.Y + ((screenHeight - height) / 2));
        // The window is still hidden, so it doesn't appear small first.
        if (remembered.IsMaximized) Raylib.MaximizeWindow();
    }

    (int, int, bool)? Remembered()
    {
        string[] parts;
        try { parts = File.ReadAllText(sizeFile).Split(' '); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return null; }
        return parts.Length >= 2 && int.TryParse(parts[0], out int w) && int.TryParse(parts[1], out int h)
            && w is >= SmallestWidth and < 10000 && h is >= SmallestHeight and < 10000 ? (w, h, parts[^1] == MaximizedMark) : null;
    }

    void Remember()
    {
        string size = string.Create(CultureInfo.InvariantCulture, $"{remembered.Width} {remembered.Height}{(remembered.IsMaximized ? $" {MaximizedMark}" : "")}");
        try { File.WriteAllText(sizeFile, size); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Engine.Diagnostics.Warning($"Could not save the window's size: {e.Message}"); }
    }

    SystemInfo Describe()
    {
        // English is assumed if the system has no language set.
        var culture = CultureInfo.CurrentCulture is { Name.Length: > 0 } own ? own : CultureInfo.GetCultureInfo("en-US");
        return new("Desktop", RuntimeInformation.OSDescription, RuntimeInformation.OSArchitecture.ToString(), "", culture.TwoLetterISOLanguageName,
            culture.IsNeutralCulture ? "" : new RegionInfo(culture.Name).TwoLetterISORegionName,
            (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20));
    }
}
