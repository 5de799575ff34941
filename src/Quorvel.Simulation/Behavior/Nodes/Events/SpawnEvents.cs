namespace Quorvel.Simulation;

public sealed class OnMonsterSpawnedDefinition : Definition
{
    public PlayerType PlayerType { get; init; }

    internal override Node CreateNode() => new OnMonsterSpawnedNode(PlayerType);
}

/// <summary>Gives the monsters that came since the node's latest turn, as far as they are still there.</summary>
sealed class OnMonsterSpawnedNode(PlayerType playerType)
    : PlayerEventNode<Action<MonsterEntity>, List<EntityId>>(playerType, PortId.Entities), IValueProvider<List<IEntity>>
{
    public List<IEntity> GetValue(BehaviorTickData context) => context.GetEntities(GetState(context).Value);

    // A new list each time: copies of the state share it.
    protected override Action<MonsterEntity> CreateHandler(BehaviorTickData context, State state) =>
        monster => state.Trigger([.. state.Value ?? [], monster.EntityId]);

    protected override void Subscribe(PlayerEntity player, Action<MonsterEntity> handler) => player.OnMonsterSpawned += handler;

    protected override void Cleanup(State state) => state.Value = null;
}

public sealed class OnUnitSpawnedDefinition : Definition
{
    public PlayerType PlayerType { get; init; }

    internal override Node CreateNode() => new OnUnitSpawnedNode(PlayerType);
}

/// <summary>
/// Alone among the events it does not wait: its targets run while the unit is being added, so that the unit has what they give it
/// before its first tick.
/// </summary>
sealed class OnUnitSpawnedNode(PlayerType playerType)
    : PlayerEventNode<Action<UnitEntity>, EntityId>(playerType, PortId.Entity), IValueProvider<IEntity?>
{
    public IEntity? GetValue(BehaviorTickData context) => context.State.GetEntity(GetState(context).Value);

    protected override Action<UnitEntity> CreateHandler(BehaviorTickData context, State state) => unit =>
    {
        state.Value = unit.EntityId;
        context.Behavior.RunAtOnce(Targets, context);
    };

    protected override void Subscribe(PlayerEntity player, Action<UnitEntity> handler) => player.OnUnitSpawned += handler;
}

public sealed class OnUnitRemovedDefinition : Definition
{
    public PlayerType PlayerType { get; init; }

    internal override Node CreateNode() => new OnUnitRemovedNode(PlayerType);
}

/// <summary>Gives the removed unit for as long as its last behaviours run.</summary>
sealed class OnUnitRemovedNode(PlayerType playerType)
    : PlayerEventNode<Action<UnitEntity>, EntityId>(playerType, PortId.Entity), IValueProvider<IEntity?>
{
    public IEntity? GetValue(BehaviorTickData context) => context.State.GetEntity(GetState(context).Value, EntityType.ToBeDestroyed);

    protected override Action<UnitEntity> CreateHandler(BehaviorTickData context, State state) => unit => state.Trigger(unit.EntityId);

    protected override void Subscribe(PlayerEntity player, Action<UnitEntity> handler) => player.OnUnitRemoved += handler;
}
