using System.Runtime.InteropServices;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>The context in which a node runs: its entity, the current frame and the battle's providers.</summary>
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

    /// <summary>The data of the entity that the behaviour acts on behalf of. Null for power-ups, hero abilities and frenzy mode.</summary>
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
                // All entities of a player get the same result within a tick.
                return State.Players[RandomProvider.GetIntInRange(OwnPlayerId, Tick, 0, State.Players.Count)];

            default:
                return null;
        }
    }

    /// <summary>The default id if there is no such player.</summary>
    public EntityId GetPlayerEntityId(PlayerType playerType) => GetPlayer(playerType)?.EntityId ?? default;

    /// <summary>An empty list that the caller can modify while the current behaviour runs.</summary>
    internal List<IEntity> RentList() => Stack.RentList();

    /// <summary>The entities of a type, optionally only those of one owner, in the battle's order and in a rented list.</summary>
    internal List<IEntity> GetEntities(EntityType entityType, PlayerId? owner = null)
    {
        var entities = RentList();
        State.AddEntities(entities, entityType, owner);
        return entities;
    }

    /// <summary>The entities with the given ids that still exist, in a rented list.</summary>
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
