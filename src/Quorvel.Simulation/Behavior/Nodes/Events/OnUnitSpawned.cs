namespace Quorvel.Simulation;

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
