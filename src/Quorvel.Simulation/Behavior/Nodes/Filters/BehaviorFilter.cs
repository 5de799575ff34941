namespace Quorvel.Simulation;

/// <summary>Keeps the entities with (AllOf) or without (NoneOf) a behaviour with the linked id.</summary>
public sealed class BehaviorFilterDefinition : FilterDefinition
{
    public FilterType FilterType { get; init; }

    internal override FilterNode CreateFilter() => new BehaviorFilterNode(FilterType);
}

sealed class BehaviorFilterNode(FilterType filterType) : EachFilterNode
{
    readonly Input<string?> behaviorId = new(PortId.BehaviorId);

    public override Input[] Inputs => [.. base.Inputs, behaviorId];

    protected override bool Passes(BehaviorTickData context, IEntity entity) =>
        behaviorId.Read(context) is not { } id || entity.HasBehavior(id) == (filterType == FilterType.AllOf);
}
