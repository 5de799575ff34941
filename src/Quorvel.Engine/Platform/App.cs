using System.Globalization;
using System.Net.NetworkInformation;

namespace Quorvel.Engine;

/// <summary>The running application, and the events of its window.</summary>
public static class App
{
    /// <summary>How many seconds the game waits for deferred saves before it ends.</summary>
    const double LongestWaitForEnd = 5;

    /// <summary>Nothing moves in a minimised window, but files are still written.</summary>
    const int FrameRateWhilePaused = 10;

    /// <summary>The error codes for a file that is locked by another process.</summary>
    const int LockedOnLinux = 11, LockedOnMac = 35, LockedOnWindows = unchecked((int)0x80070020);

    static QuitRequest? request;
    static bool isQuitAsked;
    static FileStream? openMark;

    public static int TargetFrameRate { get; set; } = 30;
    public static bool IsRunning { get; private set; }
    public static bool HasFocus { get; private set; }

    /// <summary>Whether the window is minimised.</summary>
    public static bool IsPaused { get; private set; }

    public static string Version { get; private set; } = "";

    /// <summary>The command-line arguments that are meant for the game.</summary>
    public static IReadOnlyList<string> Args => GameLoop.Options.Args;

    /// <summary>The folder for progress and preferences.</summary>
    public static string DataPath { get; private set; } = "";

    /// <summary>Whether another running game uses this folder. Two of them would overwrite each other's progress.</summary>
    public static bool IsOpenElsewhere { get; private set; }

    public static SystemInfo Info => GameLoop.Host.Info;

    /// <summary>The language of the environment, as a two-letter code.</summary>
    public static string SystemLanguage => Info.Language;
    public static bool InternetReachable => NetworkInterface.GetIsNetworkAvailable();

    /// <summary>The format of numbers and dates on the screen. Files, keys and logs don't depend on it.</summary>
    public static CultureInfo Culture
    {
        get => CultureInfo.CurrentCulture;
        set => CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = value;
    }

    public static event Action<bool>? FocusChanged;

    /// <summary>Raised when memory is low: whatever can be loaded again should be released. Desktop systems don't raise it.</summary>
    public static event Action? LowMemory;

    /// <summary>Raised when the window is closed or the game wants to end. Handlers with something to save can defer the end.</summary>
    public static event Action<QuitRequest>? QuitRequested;

    /// <summary>Raised after the components' quit hooks, while all services and objects still exist.</summary>
    public static event Action? Quitting;

    internal static int FrameRate => IsPaused ? FrameRateWhilePaused : TargetFrameRate;

    public static void Quit() => isQuitAsked = true;

    public static void RaiseLowMemory() => LowMemory.CallEach(static l => l());

    /// <summary>Opens a page in the browser. Only web and mail addresses are allowed.</summary>
    public static void OpenUrl(string url)
    {
        if (Uri.TryCreate(url, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https" or "mailto")
            GameLoop.Host.OpenUrl(uri.AbsoluteUri);
        else Diagnostics.Warning($"Could not open '{url}': it is not a web or email address.");
    }

    internal static void Pump()
    {
        foreach (var e in GameLoop.Events)
            switch (e.Kind)
            {
                case InputKind.FocusGained: SetFocus(true); break;
                case InputKind.FocusLost: SetFocus(false); break;
                case InputKind.Minimized:
                    SetFocus(false);
                    SetPaused(true);
                    break;
                case InputKind.Restored:
                    SetPaused(false);
                    SetFocus(true);
                    break;
                case InputKind.CloseRequested: Quit(); break;
                case InputKind.LowMemory: RaiseLowMemory(); break;
                case InputKind.AudioDeviceChanged: AudioSystem.TellConfigurationChanged(); break;
            }
        if (isQuitAsked) FollowQuit();
    }

    static void SetFocus(bool on)
    {
        if (HasFocus == on) return;
        HasFocus = on;
        Lifecycle.TellAll(Hooks.AppFocus, on);
        FocusChanged.CallEach(on);
    }

    static void SetPaused(bool on)
    {
        if (IsPaused == on) return;
        IsPaused = on;
        Lifecycle.TellAll(Hooks.AppPause, on);
    }

    static void FollowQuit()
    {
        if (request == null)
        {
            request = new();
            QuitRequested.CallEach(request);
        }
        if (request.IsWaiting && Time.RealNow - request.Since < LongestWaitForEnd) return;
        if (request.IsWaiting) Diagnostics.Warning($"Quitting the game, although something could not be saved within {LongestWaitForEnd} s.");
        IsRunning = false;
    }

    internal static void Begin()
    {
        DataPath = GameLoop.Options.DataPath ?? GameLoop.Host.DataPath;
        OpenDataFolder();
        var game = GameLoop.Options.Assemblies.FirstOrDefault(typeof(App).Assembly);
        Version = game.GetName().Version?.ToString(3) ?? "0.0.0";
        (FocusChanged, LowMemory, QuitRequested, Quitting) = (null, null, null, null);
        (request, isQuitAsked, IsPaused, HasFocus, IsRunning, TargetFrameRate) = (null, false, false, true, true, 30);
    }

    static void OpenDataFolder()
    {
        try { Directory.CreateDirectory(DataPath); }
        catch (UnauthorizedAccessException e)
        {
            throw new UnauthorizedAccessException($"{e.Message} The progress is saved there; use --data FOLDER to save it elsewhere.", e);
        }
        catch (IOException e)
        {
            // Usually a full disk: the game can still be played.
            Diagnostics.Warning($"Could not create a folder for the progress: {e.Message}");
        }

        IsOpenElsewhere = false;
        // The system releases the lock even if the game is killed.
        try { openMark = new(Path.Combine(DataPath, "open"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
        catch (IOException e) when (e.HResult is LockedOnLinux or LockedOnMac or LockedOnWindows) { IsOpenElsewhere = true; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A full or read-only disk: the game can still be played.
            Diagnostics.Warning($"Could not write to {DataPath}: {e.Message}");
        }
    }

    internal static void End()
    {
        IsRunning = false;
        Lifecycle.TellAll(Hooks.AppQuit, true);
        Quitting.CallEach(static l => l());
    }

    internal static void LeaveDataFolder()
    {
        openMark?.Dispose();
        openMark = null;
    }
}

/// <summary>A request to end the game, which can be deferred.</summary>
public sealed class QuitRequest
{
    readonly List<Task> saves = [];

    internal double Since { get; } = Time.RealNow;
    internal bool IsWaiting => saves.Exists(s => !s.IsCompleted);

    /// <summary>Keeps the game running until the task is complete, but only for a few seconds.</summary>
    public void Defer(Task save)
    {
        saves.Add(save);
        save.Forget();
    }
}
