namespace Quorvel.Simulation;

public sealed class OnUnitRemovedDefinition : Definition
{
    public PlayerType PlayerType { get; init; }

    internal override Node CreateNode() => new OnUnitRemovedNode(PlayerType);
}

/// <summary>Outputs the removed unit while its destroy behaviours run.</summary>
sealed class OnUnitRemovedNode(PlayerType playerType)
    : PlayerEventNode<Action<UnitEntity>, EntityId>(playerType, PortId.Entity), IValueProvider<IEntity?>
{
    public IEntity? GetValue(BehaviorTickData context) => context.State.GetEntity(GetState(context).Value, EntityType.ToBeDestroyed);

    protected override Action<UnitEntity> CreateHandler(BehaviorTickData context, State state) => unit => state.Trigger(unit.EntityId);

    protected override void Subscribe(PlayerEntity player, Action<UnitEntity> handler) => player.OnUnitRemoved += handler;
}
