namespace Quorvel.Engine;

public static class Time
{
    public static int Frame { get; private set; }
    /// <summary>Scaled seconds of this frame.</summary>
    public static float Delta { get; private set; }
    public static float UnscaledDelta { get; private set; }
    public static double Now { get; private set; }
    public static double UnscaledNow { get; private set; }
    /// <summary>0 stops scaled time.</summary>
    public static float Scale { get; set; } = 1;

    internal static void Advance(float seconds)
    {
        Frame++;
        UnscaledDelta = seconds;
        Delta = seconds * Scale;
        UnscaledNow += seconds;
        Now += Delta;
    }
}
