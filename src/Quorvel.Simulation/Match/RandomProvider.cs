using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>
/// The random numbers of a battle. They only depend on the battle's salt and the arguments, so a replayed tick gets the same ones. To get
/// several numbers in a tick, vary an argument.
/// </summary>
public interface IRandomProvider
{
    long GetLong(uint tick);
    long GetLong(PlayerId playerId, uint tick);
    long GetLong(PlayerId playerId, EntityId entityId, uint tick);

    /// <summary>In [0, 1].</summary>
    Fix64 GetFix64(uint tick);

    /// <inheritdoc cref="GetFix64(uint)"/>
    Fix64 GetFix64(PlayerId playerId, uint tick);

    /// <inheritdoc cref="GetFix64(uint)"/>
    Fix64 GetFix64(PlayerId playerId, EntityId entityId, uint tick);

    /// <summary>In [min, max).</summary>
    long GetLongInRange(uint tick, long min, long max);

    /// <inheritdoc cref="GetLongInRange(uint, long, long)"/>
    long GetLongInRange(PlayerId playerId, uint tick, long min, long max);

    /// <inheritdoc cref="GetLongInRange(uint, long, long)"/>
    long GetLongInRange(PlayerId playerId, EntityId entityId, uint tick, long min, long max);

    /// <inheritdoc cref="GetLongInRange(uint, long, long)"/>
    int GetIntInRange(uint tick, int min, int max);

    /// <summary>In [min, max). The only method whose seed includes the range.</summary>
    int GetIntInRange(PlayerId playerId, uint tick, int min, int max);

    /// <inheritdoc cref="GetLongInRange(uint, long, long)"/>
    int GetIntInRange(PlayerId playerId, EntityId entityId, uint tick, int min, int max);
}

public sealed class RandomProvider(MatchModel model) : IRandomProvider
{
    MatchContext Context => model.GetContext();

    public long GetSeed(uint tick) => Context.GetSeed(tick);
    public long GetSeed(PlayerId playerId, uint tick) => Context.GetSeed(playerId, tick);
    public long GetSeed(PlayerId playerId, EntityId entityId, uint tick) => Context.GetSeed(playerId, entityId, tick);
    public long GetSeed(PlayerId playerId, uint tick, int min, int max) => Context.GetSeed(playerId, tick, min, max);

    public long GetLong(uint tick) => PseudoRandom.GetLong(GetSeed(tick));
    public long GetLong(PlayerId playerId, uint tick) => PseudoRandom.GetLong(GetSeed(playerId, tick));
    public long GetLong(PlayerId playerId, EntityId entityId, uint tick) => PseudoRandom.GetLong(GetSeed(playerId, entityId, tick));

    public Fix64 GetFix64(uint tick) => ToFix64(GetSeed(tick));
    public Fix64 GetFix64(PlayerId playerId, uint tick) => ToFix64(GetSeed(playerId, tick));
    public Fix64 GetFix64(PlayerId playerId, EntityId entityId, uint tick) => ToFix64(GetSeed(playerId, entityId, tick));

    public long GetLongInRange(uint tick, long min, long max) => PseudoRandom.GetLongInRange(GetSeed(tick), min, max);

    public long GetLongInRange(PlayerId playerId, uint tick, long min, long max) =>
        PseudoRandom.GetLongInRange(GetSeed(playerId, tick), min, max);

    public long GetLongInRange(PlayerId playerId, EntityId entityId, uint tick, long min, long max) =>
        PseudoRandom.GetLongInRange(GetSeed(playerId, entityId, tick), min, max);

    public int GetIntInRange(uint tick, int min, int max) => PseudoRandom.GetIntInRange(GetSeed(tick), min, max);

    public int GetIntInRange(PlayerId playerId, uint tick, int min, int max) =>
        PseudoRandom.GetIntInRange(GetSeed(playerId, tick, min, max), min, max);

    public int GetIntInRange(PlayerId playerId, EntityId entityId, uint tick, int min, int max) =>
        PseudoRandom.GetIntInRange(GetSeed(playerId, entityId, tick), min, max);

    // The conversion to float may round a number just below 1 up to 1.
    static Fix64 ToFix64(long seed) => (Fix64)(float)PseudoRandom.GetDouble(seed);
}
