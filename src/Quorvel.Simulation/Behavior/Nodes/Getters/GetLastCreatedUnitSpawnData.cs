using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The latest unit of a player, with the player's current levels.</summary>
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
