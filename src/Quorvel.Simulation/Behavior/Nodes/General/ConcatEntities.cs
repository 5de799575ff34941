namespace Quorvel.Simulation;

/// <summary>Concatenates two lists. Entities that are in both appear twice.</summary>
public sealed class ConcatEntitiesDefinition : Definition
{
    internal override Node CreateNode() => new ConcatEntitiesNode();
}

sealed class ConcatEntitiesNode() : ValueNode<List<IEntity>>(PortId.Entities)
{
    readonly Input<List<IEntity>> first = new(PortId.EntitiesA);
    readonly Input<List<IEntity>> second = new(PortId.EntitiesB);

    public override Input[] Inputs => [first, second];

    public override List<IEntity> GetValue(BehaviorTickData context)
    {
        var all = context.RentList();
        all.AddRange(first.Read(context));
        all.AddRange(second.Read(context));
        return all;
    }
}
