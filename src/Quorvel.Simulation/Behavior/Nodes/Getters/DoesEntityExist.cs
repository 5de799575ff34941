namespace Quorvel.Simulation;

/// <summary>Branches on whether the linked entity exists, so that other nodes can read it safely.</summary>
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
