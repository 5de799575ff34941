using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Moves entities to a position on their path, either absolute or relative to another entity.</summary>
public sealed class SetPathPositionDefinition : Definition
{
    public Target Target { get; init; }

    internal override Node CreateNode() => new SetPathPositionNode(Target);
}

sealed class SetPathPositionNode(Target target) : ActionNode
{
    readonly Input<Fix64> value = new(PortId.Value);
    readonly Input<IEntity?> positionSource = new(PortId.PositionSourceEntity);
    readonly TargetInputs others = new(PortId.TargetEntity, PortId.TargetEntities);

    public override Input[] Inputs => [value, positionSource, .. others.Inputs];

    protected override void Act(BehaviorTickData context)
    {
        var position = value.Read(context, Fix64.Zero);
        if (positionSource.Read(context, null) is { } source)
            position += source.GetExistingComponent<RelativePositionComponent>().Value;

        if (target == Target.Self)
        {
            context.OwnEntity.GetExistingComponent<RelativePositionComponent>().Value = position;
            return;
        }

        foreach (var other in others.Read(context))
            other.GetExistingComponent<RelativePositionComponent>().Value = position;
    }
}
