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

    // Shared by all who run the graph: it means something only while the loop runs, and right after it.
    IEntity? iterationEntity;

    public override Input[] Inputs => [entities];

    public override bool LinkControl(PortId port, ControlNode target)
    {
        if (port != PortId.IterationControl)
            return base.LinkControl(port, target);

        iterationTargets.Add(target);
        return true;
    }

    public IEntity? GetValue(BehaviorTickData context) => iterationEntity;

    protected override void Tick(BehaviorTickData context)
    {
        foreach (var entity in entities.Read(context))
        {
            iterationEntity = entity;

            // A node that waits would wait for an entity that the loop has long left behind: nothing of the loop stays active.
            TickTargetsOnce(context, iterationTargets);
        }

        TickTargets(context);
    }
}
