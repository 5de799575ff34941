namespace Quorvel.Simulation;

/// <summary>The entry point of a graph after its entity was removed from the battle. The entity is kept until the nodes that follow have finished.</summary>
public sealed class OnDestroyDefinition : Definition
{
    internal override Node CreateNode() => new OnDestroyNode();
}

sealed class OnDestroyNode : ControlNode
{
    protected override void Tick(BehaviorTickData context) => TickTargets(context);
}
