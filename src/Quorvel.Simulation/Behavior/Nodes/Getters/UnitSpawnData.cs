using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>What a new unit needs. Without a position it takes a free slot.</summary>
sealed record UnitSpawnData(string UnitDefinitionId, int MergeRank, int ManaPowerUp, int CardLevel, UnitPosition Position);

/// <summary>Another unit like the given one, with its kind and rank drawn anew where the author wishes.</summary>
public sealed class RandomUnitSpawnDataDefinition : Definition
{
    public bool RandomDifferentUnitType { get; init; }
    public bool RandomDifferentMergeRank { get; init; }
    public bool KeepPosition { get; init; }

    internal override Node CreateNode() => new RandomUnitSpawnDataNode(this);
}

sealed class RandomUnitSpawnDataNode(RandomUnitSpawnDataDefinition definition) : ValueNode<UnitSpawnData?>(PortId.SpawnData)
{
    readonly Input<IEntity?> entity = new(PortId.Entity);

    public override Input[] Inputs => [entity];

    public override UnitSpawnData? GetValue(BehaviorTickData context)
    {
        if (entity.Read(context) is not UnitEntity unit)
        {
            CoreLogger.Error(LoggerSimulation.Simulation_Behavior, "No unitEntity provided to RandomUnitSpawnDataNode");
            return null;
        }

        var player = context.BattleDataProvider.GetMatchContext().GetPlayer(unit.OwnerId)!;
        var ranks = Enumerable.Range(1, context.BattleDataProvider.GetMaxUnitMergeRank());
        var id = definition.RandomDifferentUnitType
            ? DrawOther(context, unit, player.Deck.Select(card => card.DefinitionId), unit.DefinitionId)
            : unit.DefinitionId;
        var rank = definition.RandomDifferentMergeRank ? DrawOther(context, unit, ranks, unit.MergeRank) : unit.MergeRank;
        var manaPowerUp = context.GetPlayer(unit.OwnerId)!.GetManaPowerUpLevel(id);
        var position = definition.KeepPosition ? unit.Position : UnitPosition.UndefinedBoardPosition;
        return new UnitSpawnData(id, rank, manaPowerUp, player.GetCardLevel(id), position);
    }

    static T DrawOther<T>(BehaviorTickData context, UnitEntity unit, IEnumerable<T> all, T present)
    {
        var others = all.Where(other => !Equals(other, present)).ToList();
        return others[context.RandomProvider.GetIntInRange(unit.OwnerId, context.Tick, 0, others.Count)];
    }
}

/// <summary>The unit that a player made last, at the player's present levels.</summary>
public sealed class GetLastCreatedUnitSpawnDataDefinition : Definition
{
    internal override Node CreateNode() => new GetLastCreatedUnitSpawnDataNode();
}

sealed class GetLastCreatedUnitSpawnDataNode() : ValueNode<UnitSpawnData?>(PortId.SpawnData)
{
    readonly Input<IEntity?> playerEntity = new(PortId.PlayerEntity);

    public override Input[] Inputs => [playerEntity];

    public override UnitSpawnData? GetValue(BehaviorTickData context)
    {
        var player = (PlayerEntity)playerEntity.ReadExisting(context);
        var spawns = context.State.GetSystemState<SpawnUnitActionSystemState>().GetPlayerSystemState(player.OwnerId);
        if (!spawns.HasLastCreatedUnitData)
        {
            CoreLogger.Error(LoggerSimulation.Simulation_Behavior, $"No data for last created unit for player {player.OwnerId}");
            return null;
        }

        var card = context.BattleDataProvider.GetMatchContext().GetPlayer(player.OwnerId)!.Deck[spawns.LastCreatedUnitIndex];
        return new UnitSpawnData(
            card.DefinitionId,
            spawns.LastCreatedUnitMergeRank,
            player.GetManaPowerUpLevel(card.DefinitionId),
            card.CardLevel,
            UnitPosition.UndefinedBoardPosition);
    }
}
