namespace Quorvel.Simulation;

/// <summary>Removes all behaviours with an id or, without an id, the running one. Their destroy nodes do not run.</summary>
public sealed class RemoveBehaviorDefinition : Definition
{
    public Target Source { get; init; }

    internal override Node CreateNode() => new RemoveBehaviorNode(Source);
}

sealed class RemoveBehaviorNode(Target source) : ActionNode
{
    readonly Input<IEntity?> entity = new(PortId.Entity);
    readonly Input<string> behaviorId = new(PortId.BehaviorId);

    public override Input[] Inputs => [entity, behaviorId];

    protected override void Act(BehaviorTickData context)
    {
        var target = source == Target.Self ? context.OwnEntity : entity.Read(context);
        if (behaviorId.IsLinked)
            target?.RemoveBehavior(behaviorId.Read(context));
        else
            target?.RemoveBehavior(context.Behavior);
    }
}
