namespace Quorvel.Simulation;

public sealed class GetEntityIdsDefinition : Definition
{
    internal override Node CreateNode() => new GetEntityIdsNode();
}

sealed class GetEntityIdsNode() : ValueNode<List<EntityId>>(PortId.EntityIds)
{
    readonly Input<List<IEntity>> entities = new(PortId.Entities);

    public override Input[] Inputs => [entities];

    // A list of its own: ids are what graphs keep in variables, beyond the tick.
    public override List<EntityId> GetValue(BehaviorTickData context) => entities.Read(context).ConvertAll(entity => entity.EntityId);
}
