using System.Collections.Concurrent;
using System.Reflection;

namespace Quorvel.Engine;

/// <summary>Runs the frames, whose steps always have the same order.</summary>
public static class GameLoop
{
    /// <summary>Limits the time step after a stall, in seconds.</summary>
    const float LongestFrame = 1 / 3f;

    /// <summary>The frame rate while the loading picture is shown. It is high because each loading step waits for the next frame.</summary>
    const int LoadingFrameRate = 150;

    static readonly ConcurrentDictionary<Assembly, Action[]> starters = new();

    /// <summary>Speeds up all clocks, for test scripts. <see cref="Time.Scale"/> is left to the game.</summary>
    public static float Speed { get; set; } = 1;

    internal static IHost Host { get; private set; } = null!;
    internal static EngineOptions Options { get; private set; } = new();

    /// <summary>The input and window events since the last frame.</summary>
    internal static List<InputEvent> Events { get; } = [];

    /// <summary>Whether the frame has been drawn and routines that waited for its end are running.</summary>
    internal static bool IsAtEndOfFrame { get; private set; }

    /// <summary>Runs the game until it quits.</summary>
    public static void Run(IHost host, EngineOptions options)
    {
        Start(host, options);
        TaskScheduler.UnobservedTaskException += LogLost;
        try
        {
            while (App.IsRunning)
            {
                float seconds = Poll();
                // The startup time doesn't count as game time.
                if (Time.Frame == 0) seconds = 0;
                Frame(Math.Min(seconds * Speed, LongestFrame * Math.Max(Speed, 1)));
                host.EndFrame(LoadingPicture.IsShown ? LoadingFrameRate : App.FrameRate);
            }
        }
        finally
        {
            TaskScheduler.UnobservedTaskException -= LogLost;
            Shutdown();
        }

        // Logs the exceptions of tasks that nothing has awaited.
        static void LogLost(object? sender, UnobservedTaskExceptionEventArgs e) => Diagnostics.Exception(e.Exception);
    }

    /// <summary>Starts the game without running a frame, for tests that run frames themselves.</summary>
    internal static void Start(IHost host, EngineOptions options)
    {
        (Host, Options, Speed) = (host, options, 1);
        Events.Clear();
        Diagnostics.Reset();
        MainThread.Begin();
        // Searching all classes takes a while, so it runs while the window opens.
        var start = Task.Run(() => options.Assemblies.Prepend(typeof(GameLoop).Assembly).Distinct().SelectMany(a => starters.GetOrAdd(a, FindStarters)).ToArray());
        host.Open(options);
        LoadingPicture.Begin(host);
        App.Begin();
        ProjectSettings.Load(options.Assets);
        foreach (var action in start.Result) action();
        if ((options.FirstScene ?? ProjectSettings.Current.FirstScene) is { Length: > 0 } first)
            Scenes.Load(first, SceneLoadMode.Single).Completed += static load =>
            {
                if (load.Error != null) Diagnostics.Exception(load.Error);
            };
    }

    /// <summary>Runs one frame of exactly the given length.</summary>
    public static void Step(float seconds)
    {
        // Test runners wait for everything that is awaited in their own context, but the game's tasks may never end.
        var outside = SynchronizationContext.Current;
        MainThread.TakeOver();
        Poll();
        Frame(seconds);
        SynchronizationContext.SetSynchronizationContext(outside);
    }

    static float Poll()
    {
        var input = Host.Poll();
        Events.Clear();
        Events.AddRange(input.Events);
        return input.Seconds;
    }

    static void Frame(float seconds)
    {
        using (Diagnostics.Scope("Frame")) Steps(seconds);
        Diagnostics.EndFrame();
    }

    static void Steps(float seconds)
    {
        Time.Advance(App.IsPaused ? 0 : seconds);
        App.Pump();
        AudioSystem.Step();
        SpriteLoader.Upload();
        MainThread.Pump();
        AssetSystem.Pump();
        Scenes.Pump();
        if (App.IsPaused) return;

        TouchInput.StepFingers();
        PointerSystem.Step();
        TouchInput.SendEvents();
        Lifecycle.StartPass();
        Containers.Tick();
        Lifecycle.Update(Time.Delta);
        using (Diagnostics.Scope("Animation")) AnimationSystem.Step(Time.Delta);
        Routines.Step();
        Lifecycle.StartPass();
        Lifecycle.LateUpdate(Time.Delta);
        Containers.LateTick();
        using (Diagnostics.Scope("Particles")) ParticleSystems.Step(Time.Delta);
        Lifecycle.DestroyDoomed();
        Layout.Step();
        using (Diagnostics.Scope("Drawing")) Drawing.DrawFrame();
        IsAtEndOfFrame = true;
        Routines.EndOfFrame();
        IsAtEndOfFrame = false;
        Lifecycle.DestroyDoomed();
    }

    public static void Shutdown()
    {
        App.End();
        Scenes.RemoveAll();
        // Services may still write while they are disposed, so the data folder is released only after that.
        Prefs.Save();
        App.LeaveDataFolder();
        Host.Close();
        MainThread.End();
    }

    static Action[] FindStarters(Assembly assembly) =>
    [
        .. assembly.GetTypes()
            .SelectMany(t => t.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            .Where(m => m.IsDefined(typeof(OnEngineStartAttribute), false))
            .Select(m => m.CreateDelegate<Action>())
    ];
}
