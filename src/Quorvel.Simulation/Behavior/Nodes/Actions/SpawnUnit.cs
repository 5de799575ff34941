using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Adds a unit to a player's board, in the slot of the spawn data or else a random free one.</summary>
public sealed class SpawnUnitDefinition : Definition
{
    /// <summary>Whether it counts as the player's latest unit.</summary>
    public bool RecordUnitSpawn { get; init; }

    internal override Node CreateNode() => new SpawnUnitNode(RecordUnitSpawn);
}

sealed class SpawnUnitNode(bool recordUnitSpawn) : ActionNode(PortId.SpawnedEntity), IValueProvider<IEntity?>
{
    readonly Input<EntityId> playerEntityId = new(PortId.PlayerEntityId);
    readonly Input<UnitSpawnData?> spawnData = new(PortId.SpawnData);

    public override Input[] Inputs => [playerEntityId, spawnData];

    public IEntity? GetValue(BehaviorTickData context) => context.State.GetEntity(GetState<LatestEntity>(context).Id);

    protected override void Act(BehaviorTickData context)
    {
        var playerId = playerEntityId.Read(context).PlayerId;
        if (spawnData.Read(context) is not { } data)
            return;

        UnitPosition? position = data.Position;
        if (position == UnitPosition.UndefinedBoardPosition
            && !SpawnUnitHelper.GetRandomFreePosition(
                playerId, context.Frame, context.RandomProvider, context.BattleDataProvider, out position))
        {
            CoreLogger.Error(LoggerSimulation.Simulation_Behavior, $"No free position to clone unit for player {playerId}");
            return;
        }

        var unit = EntityFactory.CreateUnitEntity(
            context,
            playerId,
            data.UnitDefinitionId,
            cardLevel: data.CardLevel,
            mergeRank: data.MergeRank,
            manaPowerUp: data.ManaPowerUp,
            position,
            recordCreation: recordUnitSpawn,
            changeContext: null);
        GetState<LatestEntity>(context).Id = unit.EntityId;
        context.State.AddEntity(unit);
    }
}
