using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Converts between seconds and ticks, with the same rounding on every machine.</summary>
public static class TickUtils
{
    public static uint SecondsToTicks(int seconds) => (uint)(seconds * (int)Config.TickRateInHz);
    public static uint SecondsToTicks(float seconds) => SecondsToTicks((Fix64)seconds);
    public static uint SecondsToTicks(Fix64 seconds) => (uint)Fix64.Round(seconds * Config.TickRateInHzAsFix64);

    public static Fix64 TicksToSeconds(uint ticks) => (Fix64)ticks / Config.TickRateInHzAsFix64;
    public static Fix64 TicksToSeconds(int ticks) => TicksToSeconds((uint)ticks);
    public static Fix64 FramesToSeconds(int frames) => (Fix64)frames / Config.TickRateInHzAsFix64;
}
