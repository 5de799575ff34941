namespace Quorvel.Simulation;

// For the eyes only: the battle goes on the same without them.

public sealed class TriggerAnimationDefinition : Definition
{
    /// <summary>What the number means is up to the entity's view.</summary>
    public int Animation { get; init; }

    public EntityType EntityType { get; init; } = EntityType.Unit;

    internal override Node CreateNode() => new TriggerAnimationNode(Animation);
}

sealed class TriggerAnimationNode(int animation) : ActionNode
{
    readonly Input<IEntity?> entity = new(PortId.Entity);

    public override Input[] Inputs => [entity];

    protected override void Act(BehaviorTickData context) => context.State.AddSimulationMessage(
        new SimulationMessages.TriggerAnimationMessage(entity.ReadOrOwn(context).EntityId, animation));
}
