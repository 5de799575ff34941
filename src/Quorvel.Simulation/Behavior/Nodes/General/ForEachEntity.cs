namespace Quorvel.Simulation;

/// <summary>Runs its loop once for every entity of a list, then continues.</summary>
public sealed class ForEachEntityDefinition : Definition
{
    internal override Node CreateNode() => new ForEachEntityNode();
}

sealed class ForEachEntityNode() : ControlNode(PortId.IterationEntity), IValueProvider<IEntity?>
{
    readonly Input<List<IEntity>> entities = new(PortId.Entities);
    readonly List<ControlNode> iterationTargets = [];

    public override Input[] Inputs => [entities];

    public override bool LinkControl(PortId port, ControlNode target)
    {
        if (port != PortId.IterationControl)
            return base.LinkControl(port, target);

        iterationTargets.Add(target);
        return true;
    }

    /// <summary>The current entity of the loop, or the last one after it.</summary>
    public IEntity? GetValue(BehaviorTickData context) => context.State.GetEntity(GetState<LatestEntity>(context).Id);

    protected override void Tick(BehaviorTickData context)
    {
        var current = GetState<LatestEntity>(context);
        foreach (var entity in entities.Read(context))
        {
            current.Id = entity.EntityId;

            // Nodes in the loop cannot stay active, because the current entity would have changed by the next tick.
            TickTargetsOnce(context, iterationTargets);
        }

        TickTargets(context);
    }
}
