namespace Quorvel.Simulation;

/// <summary>The id of an entity, or <see cref="EntityId.Invalid"/> if there is none.</summary>
public sealed class GetEntityIdDefinition : Definition
{
    internal override Node CreateNode() => new GetEntityIdNode();
}

sealed class GetEntityIdNode() : ValueNode<EntityId>(PortId.EntityId)
{
    readonly Input<IEntity?> entity = new(PortId.Entity);

    public override Input[] Inputs => [entity];

    public override EntityId GetValue(BehaviorTickData context) => entity.Read(context)?.EntityId ?? EntityId.Invalid;
}
