namespace Quorvel.Simulation;

// Only visual, without any influence on the battle.

public sealed class TriggerAnimationDefinition : Definition
{
    /// <summary>A number that the entity's view interprets.</summary>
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
