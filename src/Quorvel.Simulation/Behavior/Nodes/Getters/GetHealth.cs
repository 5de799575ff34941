using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The health of the graph's entity. It may be negative.</summary>
public sealed class GetHealthDefinition : Definition
{
    internal override Node CreateNode() => new GetHealthNode();
}

sealed class GetHealthNode() : ValueNode<Fix64>(PortId.Value)
{
    public override Fix64 GetValue(BehaviorTickData context) => context.OwnEntity.GetComponent<HealthComponent>()?.Value ?? Fix64.Zero;
}
