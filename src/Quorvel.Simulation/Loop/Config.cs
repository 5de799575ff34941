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
