namespace Quorvel.Simulation;

public sealed class OnUnitSpawnedDefinition : Definition
{
    public PlayerType PlayerType { get; init; }

    internal override Node CreateNode() => new OnUnitSpawnedNode(PlayerType);
}

/// <summary>Unlike other event nodes, it runs its targets immediately, while the unit is being added. Their changes therefore apply before the unit's first tick.</summary>
sealed class OnUnitSpawnedNode(PlayerType playerType)
    : PlayerEventNode<Action<UnitEntity>, EntityId>(playerType, PortId.Entity), IValueProvider<IEntity?>
{
    public IEntity? GetValue(BehaviorTickData context) => context.State.GetEntity(GetState(context).Value);

    protected override Action<UnitEntity> CreateHandler(BehaviorTickData context, State state)
    {
        var (behavior, ownEntity) = (context.Behavior, context.OwnEntity);
        return unit =>
        {
            state.Value = unit.EntityId;
            behavior.RunAtOnce(Targets, ownEntity);
        };
    }

    protected override void Subscribe(PlayerEntity player, Action<UnitEntity> handler) => player.OnUnitSpawned += handler;
}
