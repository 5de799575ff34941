namespace Quorvel.Simulation;

/// <summary>The entry point of a graph.</summary>
public sealed class StartDefinition : Definition
{
    internal override Node CreateNode() => new StartNode();
}

sealed class StartNode : ControlNode
{
    protected override void Tick(BehaviorTickData context) => TickTargets(context);
}
