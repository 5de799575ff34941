namespace Quorvel.Engine;

/// <summary>One frame after the other, always in the same order.</summary>
public static class GameLoop
{
    /// <summary>All clocks of the run; test scripts raise it. <see cref="Time.Scale"/> stays the game's own.</summary>
    public static float Speed { get; set; } = 1;

    internal static IHost Host { get; private set; } = null!;
    internal static EngineOptions Options { get; private set; } = new();

    /// <summary>Starts everything without running a frame: tests step by hand.</summary>
    internal static void Start(IHost host, EngineOptions options) => (Host, Options) = (host, options);

    public static void Run(IHost host, EngineOptions options) => throw new NotImplementedException();

    /// <param name="seconds">Real seconds since the last frame, times <see cref="Speed"/>.</param>
    public static void Step(float seconds)
    {
        Time.Advance(seconds);
        App.Pump();
        MainThread.Pump();
        TouchInput.StepFingers();
        PointerSystem.Step();
        TouchInput.SendEvents();
        Lifecycle.StartPass();
        Containers.Tick();
        Lifecycle.Update(Time.Delta);
        AnimationSystem.Step(Time.Delta);
        Routines.Step();
        Lifecycle.StartPass();
        Lifecycle.LateUpdate(Time.Delta);
        Containers.LateTick();
        ParticleSystems.Step(Time.Delta);
        Lifecycle.DestroyDoomed();
        Layout.Step();
        Drawing.DrawFrame();
        Routines.EndOfFrame();
        Lifecycle.DestroyDoomed();
    }

    public static void Shutdown() { }
}
