using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The clock of a battle.</summary>
public static class Config
{
    public const uint TickRateInHz = 30;

    /// <summary>How far back an action may arrive and still be played: two seconds.</summary>
    public const uint MaxRollBackTicks = 60;

    public static readonly Fix64 TickRateInHzAsFix64 = (int)TickRateInHz;
    public static readonly Fix64 TickDuration = Fix64.One / TickRateInHzAsFix64;
}

/// <summary>Seconds to ticks and back, rounded the same way on every machine.</summary>
public static class TickUtils
{
    public static uint SecondsToTicks(int seconds) => (uint)(seconds * (int)Config.TickRateInHz);
    public static uint SecondsToTicks(float seconds) => SecondsToTicks((Fix64)seconds);
    public static uint SecondsToTicks(Fix64 seconds) => (uint)Fix64.Round(seconds * Config.TickRateInHzAsFix64);

    public static Fix64 TicksToSeconds(uint ticks) => (Fix64)ticks / Config.TickRateInHzAsFix64;
    public static Fix64 TicksToSeconds(int ticks) => TicksToSeconds((uint)ticks);
    public static Fix64 FramesToSeconds(int frames) => (Fix64)frames / Config.TickRateInHzAsFix64;
}
