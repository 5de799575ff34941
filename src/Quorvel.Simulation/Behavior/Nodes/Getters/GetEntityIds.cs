namespace Quorvel.Simulation;

public sealed class GetEntityIdsDefinition : Definition
{
    internal override Node CreateNode() => new GetEntityIdsNode();
}

sealed class GetEntityIdsNode() : ValueNode<List<EntityId>>(PortId.EntityIds)
{
    readonly Input<List<IEntity>> entities = new(PortId.Entities);

    public override Input[] Inputs => [entities];

    // A new list instead of a rented one, because graphs keep ids in variables beyond the tick.
    public override List<EntityId> GetValue(BehaviorTickData context) => entities.Read(context).ConvertAll(entity => entity.EntityId);
}
