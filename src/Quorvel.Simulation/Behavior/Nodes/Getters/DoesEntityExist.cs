namespace Quorvel.Simulation;

/// <summary>Asks whether there is an entity at all, before anything reads it.</summary>
public sealed class DoesEntityExistDefinition : Definition
{
    internal override Node CreateNode() => new DoesEntityExistNode();
}

sealed class DoesEntityExistNode : BranchNode
{
    readonly Input<IEntity?> entity = new(PortId.Entity);

    public override Input[] Inputs => [entity];

    protected override bool Decide(BehaviorTickData context) => entity.Read(context) is not null;
}
