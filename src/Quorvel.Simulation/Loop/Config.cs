using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The timing constants of a battle.</summary>
public static class Config
{
    public const uint TickRateInHz = 30;

    /// <summary>How late an action may arrive and still be executed in its own tick: two seconds.</summary>
    public const uint MaxRollBackTicks = 60;

    public static readonly Fix64 TickRateInHzAsFix64 = (int)TickRateInHz;
    public static readonly Fix64 TickDuration = Fix64.One / TickRateInHzAsFix64;
}
