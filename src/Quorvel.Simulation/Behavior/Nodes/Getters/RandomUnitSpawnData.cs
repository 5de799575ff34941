using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Describes a new unit like the given one, optionally with another random kind or rank.</summary>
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
