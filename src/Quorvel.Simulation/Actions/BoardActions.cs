using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

// Player actions that concern units and slots of the board.

/// <param name="unitId">The unit kind to spawn.</param>
/// <param name="unitIndex">The unit's deck index, or −1 to spawn the player's next unit on a random slot.</param>
public sealed class SpawnUnitAction(PlayerId playerId, uint tick, string unitId, UnitPosition position, int unitIndex)
    : PlayerAction(playerId, tick)
{
    public string UnitId { get; } = unitId;
    public UnitPosition Position { get; } = position;
    public int UnitIndex { get; } = unitIndex;

    public override PlayerAction Copy() => new SpawnUnitAction(PlayerId, Tick, UnitId, Position, UnitIndex);

    protected override int CompareToSameKind(PlayerAction other) => string.CompareOrdinal(UnitId, ((SpawnUnitAction)other).UnitId);

    protected override int CompareRest(PlayerAction other)
    {
        var action = (SpawnUnitAction)other;
        var order = UnitIndex.CompareTo(action.UnitIndex);
        return order != 0 ? order : UnitUtils.ComparePositions(Position, action.Position);
    }
}

/// <summary>Moves one unit onto another to merge them.</summary>
public sealed class MergeUnitsAction(
    PlayerId playerId,
    uint tick,
    EntityId startUnitId,
    UnitPosition startPosition,
    EntityId endUnitId,
    UnitPosition endPosition) : PlayerAction(playerId, tick)
{
    public EntityId StartUnitId { get; } = startUnitId;
    public UnitPosition StartPosition { get; } = startPosition;
    public EntityId EndUnitId { get; } = endUnitId;
    public UnitPosition EndPosition { get; } = endPosition;

    public override PlayerAction Copy() => new MergeUnitsAction(PlayerId, Tick, StartUnitId, StartPosition, EndUnitId, EndPosition);

    protected override int CompareToSameKind(PlayerAction other)
    {
        var action = (MergeUnitsAction)other;
        var order = StartUnitId.CompareTo(action.StartUnitId);
        if (order == 0)
            order = EndUnitId.CompareTo(action.EndUnitId);
        if (order == 0)
            order = UnitUtils.ComparePositions(StartPosition, action.StartPosition);
        return order != 0 ? order : UnitUtils.ComparePositions(EndPosition, action.EndPosition);
    }
}

/// <summary>Buys a unit and merges it directly into one on the board.</summary>
public sealed class InstantMergeUnitAction(
    PlayerId playerId,
    uint tick,
    string unitId,
    int unitIndex,
    EntityId endUnitId,
    UnitPosition position) : PlayerAction(playerId, tick)
{
    public string UnitId { get; } = unitId;

    /// <summary>The unit's deck index, or −1 if it is not specified.</summary>
    public int UnitIndex { get; } = unitIndex;

    public EntityId EndUnitId { get; } = endUnitId;
    public UnitPosition Position { get; } = position;

    public override PlayerAction Copy() => new InstantMergeUnitAction(PlayerId, Tick, UnitId, UnitIndex, EndUnitId, Position);

    protected override int CompareToSameKind(PlayerAction other)
    {
        var action = (InstantMergeUnitAction)other;
        var order = string.CompareOrdinal(UnitId, action.UnitId);
        if (order == 0)
            order = EndUnitId.CompareTo(action.EndUnitId);
        return order != 0 ? order : UnitUtils.ComparePositions(Position, action.Position);
    }

    protected override int CompareRest(PlayerAction other) => UnitIndex.CompareTo(((InstantMergeUnitAction)other).UnitIndex);
}

public sealed class SellUnitAction(PlayerId playerId, EntityId sellUnitId, uint tick) : PlayerAction(playerId, tick)
{
    public EntityId SellUnitId { get; } = sellUnitId;

    public override PlayerAction Copy() => new SellUnitAction(PlayerId, SellUnitId, Tick);

    protected override int CompareToSameKind(PlayerAction other) => SellUnitId.CompareTo(((SellUnitAction)other).SellUnitId);
}

/// <summary>Buys the buff of a slot.</summary>
public sealed class BuySlotBuffAction(PlayerId playerId, UnitPosition unitPosition, uint tick) : PlayerAction(playerId, tick)
{
    public UnitPosition UnitPosition { get; } = unitPosition;

    public override PlayerAction Copy() => new BuySlotBuffAction(PlayerId, UnitPosition, Tick);

    protected override int CompareRest(PlayerAction other) => UnitUtils.ComparePositions(UnitPosition, ((BuySlotBuffAction)other).UnitPosition);
}

/// <summary>Raises the mana power-up level of a unit kind.</summary>
public sealed class ManaPowerUpAction(PlayerId playerId, uint tick, string unitDefinitionId) : PlayerAction(playerId, tick)
{
    public string UnitDefinitionId { get; } = unitDefinitionId;

    public override PlayerAction Copy() => new ManaPowerUpAction(PlayerId, Tick, UnitDefinitionId);

    protected override int CompareToSameKind(PlayerAction other) =>
        string.CompareOrdinal(UnitDefinitionId, ((ManaPowerUpAction)other).UnitDefinitionId);
}

public sealed class SpawnSpecificUnitCheatAction(PlayerId playerId, uint tick, int unitIndex, bool noCost) : PlayerAction(playerId, tick)
{
    /// <summary>The unit's deck index.</summary>
    public int UnitIndex { get; } = unitIndex;

    public bool NoCost { get; } = noCost;

    public override PlayerAction Copy() => new SpawnSpecificUnitCheatAction(PlayerId, Tick, UnitIndex, NoCost);

    protected override int CompareToSameKind(PlayerAction other)
    {
        var action = (SpawnSpecificUnitCheatAction)other;
        var order = NoCost.CompareTo(action.NoCost);
        return order != 0 ? order : UnitIndex.CompareTo(action.UnitIndex);
    }
}
