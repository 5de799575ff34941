namespace Quorvel.Simulation;

/// <summary>Runs its loop once for every entity of a list, then goes on.</summary>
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

    /// <summary>After the loop, its last entity.</summary>
    public IEntity? GetValue(BehaviorTickData context) => context.State.GetEntity(GetState<LatestEntity>(context).Id);

    protected override void Tick(BehaviorTickData context)
    {
        var current = GetState<LatestEntity>(context);
        foreach (var entity in entities.Read(context))
        {
            current.Id = entity.EntityId;

            // A node that waits would wait for an entity that the loop has long left behind: nothing of the loop stays active.
            TickTargetsOnce(context, iterationTargets);
        }

        TickTargets(context);
    }
}
