namespace Quorvel.Simulation;

public sealed class ExcludeEntityFilterDefinition : FilterDefinition
{
    internal override FilterNode CreateFilter() => new ExcludeEntityFilterNode();
}

sealed class ExcludeEntityFilterNode : FilterNode
{
    readonly Input<IEntity?> excluded = new(PortId.ExcludeEntity);

    public override Input[] Inputs => [.. base.Inputs, excluded];

    protected override void DoFilter(BehaviorTickData context, List<IEntity> entities)
    {
        if (excluded.Read(context) is { } entity)
            entities.Remove(entity);
    }
}
