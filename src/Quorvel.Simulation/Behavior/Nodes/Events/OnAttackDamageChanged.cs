namespace Quorvel.Simulation;

public sealed class OnAttackDamageChangedDefinition : Definition
{
    internal override Node CreateNode() => new OnAttackDamageChangedNode();
}

sealed class OnAttackDamageChangedNode : EventNode<Action, Nothing>
{
    readonly Input<IEntity?> entity = new(PortId.Entity);

    public override Input[] Inputs => [entity];

    protected override Action CreateHandler(BehaviorTickData context, State state) => state.Trigger;

    protected override void Subscribe(BehaviorTickData context, Action handler) =>
        entity.ReadOrOwn(context).GetExistingComponent<AttackDamageModifierComponent>().AttackDamageChanged += handler;
}
