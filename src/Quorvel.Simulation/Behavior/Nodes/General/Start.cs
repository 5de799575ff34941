namespace Quorvel.Simulation;

/// <summary>Where a graph begins.</summary>
public sealed class StartDefinition : Definition
{
    internal override Node CreateNode() => new StartNode();
}

sealed class StartNode : ControlNode
{
    protected override void Tick(BehaviorTickData context) => TickTargets(context);
}
