namespace Quorvel.Simulation;

/// <summary>Keeps the entities with the linked definition id.</summary>
public sealed class DefinitionIdFilterDefinition : FilterDefinition
{
    internal override FilterNode CreateFilter() => new DefinitionIdFilterNode();
}

sealed class DefinitionIdFilterNode : EachFilterNode
{
    readonly Input<string?> definitionId = new(PortId.DefinitionId);

    public override Input[] Inputs => [.. base.Inputs, definitionId];

    protected override bool Passes(BehaviorTickData context, IEntity entity) =>
        definitionId.Read(context) is not { } id || entity.DefinitionId == id;
}
