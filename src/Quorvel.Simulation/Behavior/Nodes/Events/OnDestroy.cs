namespace Quorvel.Simulation;

/// <summary>Where a graph goes on once its entity has been taken out of the battle; the entity waits until that has run out.</summary>
public sealed class OnDestroyDefinition : Definition
{
    internal override Node CreateNode() => new OnDestroyNode();
}

sealed class OnDestroyNode : ControlNode
{
    protected override void Tick(BehaviorTickData context) => TickTargets(context);
}
