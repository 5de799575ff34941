namespace Quorvel.Engine;

/// <summary>The clocks of the frame. Main thread only.</summary>
public static class Time
{
    static int frame;
    static float delta, unscaledDelta, scale = 1;
    static double now, unscaledNow, realNow, hostThen, ahead;

    public static int Frame => OnMainThread(frame);

    /// <summary>Scaled seconds of this frame.</summary>
    public static float Delta => OnMainThread(delta);
    public static float UnscaledDelta => OnMainThread(unscaledDelta);

    /// <summary>Scaled seconds since the start.</summary>
    public static double Now => OnMainThread(now);
    public static double UnscaledNow => OnMainThread(unscaledNow);

    /// <summary>Unscaled seconds since the start, including those since this frame began.</summary>
    public static double RealNow => OnMainThread(realNow + (GameLoop.Host.Seconds - hostThen) * GameLoop.Speed);

    /// <summary>The device clock, plus the time gained when <see cref="GameLoop.Speed"/> speeds up the game.</summary>
    public static DateTime UtcNow => GameLoop.Host.UtcNow.AddSeconds(ahead);

    /// <summary>Speeds up or slows down everything that runs on scaled time; 0 stops it.</summary>
    public static float Scale
    {
        get => OnMainThread(scale);
        set => scale = OnMainThread(Math.Max(0, value));
    }

    internal static void Advance(float seconds)
    {
        frame++;
        unscaledDelta = seconds;
        delta = seconds * scale;
        unscaledNow += unscaledDelta;
        now += delta;
        double host = GameLoop.Host.Seconds;
        realNow += (host - hostThen) * GameLoop.Speed;
        ahead += (host - hostThen) * (GameLoop.Speed - 1);
        hostThen = host;
    }

    [OnEngineStart]
    internal static void Reset()
    {
        (frame, delta, unscaledDelta, scale) = (0, 0, 0, 1);
        (now, unscaledNow, realNow, ahead, hostThen) = (0, 0, 0, 0, GameLoop.Host.Seconds);
    }

    static T OnMainThread<T>(T value)
    {
        MainThread.Check();
        return value;
    }
}
