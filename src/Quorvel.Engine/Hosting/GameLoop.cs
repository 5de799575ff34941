using System.Collections.Concurrent;
using System.Reflection;

namespace Quorvel.Engine;

/// <summary>One frame after the other, always in the same order.</summary>
public static class GameLoop
{
    /// <summary>A stall is not replayed.</summary>
    const float LongestFrame = 1 / 3f;

    /// <summary>Nothing moves on the loading picture, but each step of a start waits for the next frame.</summary>
    const int LoadingFrameRate = 150;

    static readonly ConcurrentDictionary<Assembly, Action[]> starters = new();

    /// <summary>All clocks of the run; test scripts raise it. <see cref="Time.Scale"/> stays the game's own.</summary>
    public static float Speed { get; set; } = 1;

    internal static IHost Host { get; private set; } = null!;
    internal static EngineOptions Options { get; private set; } = new();

    /// <summary>What happened at the machine since the last frame.</summary>
    internal static List<InputEvent> Events { get; } = [];

    /// <summary>The frame has been drawn; what waits for that runs now.</summary>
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
                // Starting up took its time; the game's own begins now.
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

        // Work that failed while nobody looked: the log tells, late but still.
        static void LogLost(object? sender, UnobservedTaskExceptionEventArgs e) => Diagnostics.Exception(e.Exception);
    }

    /// <summary>Starts everything without running a frame: tests step by hand.</summary>
    internal static void Start(IHost host, EngineOptions options)
    {
        (Host, Options, Speed) = (host, options, 1);
        Events.Clear();
        Diagnostics.Reset();
        MainThread.Begin();
        // Looking through all classes takes as long as a part of the window: both at once.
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

    /// <summary>One frame by hand, exactly as long as given.</summary>
    public static void Step(float seconds)
    {
        // A test runner waits for everything that was awaited in a context of its own; the game's work may go on for ever.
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
        // Services write their last lines when they are disposed: only now the folder is free for another game.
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
