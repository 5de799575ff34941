using System.Runtime.InteropServices;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Everything a node may look at: its entity, the frame that is being worked out and the battle's providers.</summary>
public sealed class BehaviorTickData(
    IEntity ownEntity,
    SimulationFrame frame,
    IBattleSimulationDataProvider battleDataProvider,
    IRandomProvider randomProvider,
    IBalancingDataProvider balancingDataProvider,
    IPositionProvider positionProvider,
    Behavior behavior)
{
    public IEntity OwnEntity { get; internal set; } = ownEntity;
    public SimulationFrame Frame { get; internal set; } = frame;
    public Behavior Behavior { get; internal set; } = behavior;
    public IBattleSimulationDataProvider BattleDataProvider => battleDataProvider;
    public IRandomProvider RandomProvider => randomProvider;
    public IBalancingDataProvider BalancingDataProvider => balancingDataProvider;
    public IPositionProvider PositionProvider => positionProvider;

    public EntityId OwnEntityId => OwnEntity.EntityId;
    public PlayerId OwnPlayerId => OwnEntity.OwnerId;
    public SimulationState State => Frame.State;
    public uint Tick => Frame.Tick;

    /// <summary>On whose behalf the behaviour acts. Graphs of players and heroes act for nobody.</summary>
    public EntityData? EntityData => Behavior.EntityData;

    internal ExecutionStack Stack { get; } = behavior.Stack;

    public PlayerEntity? GetPlayer(PlayerId playerId) => State.GetPlayerEntity(playerId);

    public PlayerEntity? GetPlayer(PlayerType playerType)
    {
        switch (playerType)
        {
            case PlayerType.Own:
                return GetPlayer(OwnPlayerId);

            case PlayerType.Other:
                foreach (var player in State.Players)
                {
                    if (player.OwnerId != OwnPlayerId)
                        return player;
                }

                return null;

            case PlayerType.Any:
                // The same player for everybody on this side, all through the tick.
                return State.Players[RandomProvider.GetIntInRange(OwnPlayerId, Tick, 0, State.Players.Count)];

            default:
                return null;
        }
    }

    /// <summary>Number 0 of nobody where there is no such player.</summary>
    public EntityId GetPlayerEntityId(PlayerType playerType) => GetPlayer(playerType)?.EntityId ?? default;

    /// <summary>A list of the reader's own until the tick ends.</summary>
    internal List<IEntity> RentList() => Stack.RentList();

    /// <summary>The entities of a kind, or only one player's, in the battle's order and in a list of the reader's own.</summary>
    internal List<IEntity> GetEntities(EntityType entityType, PlayerId? owner = null)
    {
        var entities = RentList();
        State.AddEntities(entities, entityType, owner);
        return entities;
    }

    /// <summary>Those of the ids that still belong to somebody.</summary>
    internal List<IEntity> GetEntities(List<EntityId>? ids, EntityType entityType = EntityType.Any)
    {
        var entities = RentList();
        foreach (var id in CollectionsMarshal.AsSpan(ids))
        {
            if (State.GetEntity(id, entityType) is { } entity)
                entities.Add(entity);
        }

        return entities;
    }
}
