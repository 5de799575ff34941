using Quorvel.Core;

namespace Quorvel.Simulation;

public abstract class FilterDefinition : Definition
{
    /// <summary>Whether to keep all entities if none passes the filter.</summary>
    public bool ExecuteFallbackBehavior { get; init; }

    internal abstract FilterNode CreateFilter();

    internal sealed override Node CreateNode()
    {
        var filter = CreateFilter();
        filter.KeepsAllInsteadOfNone = ExecuteFallbackBehavior;
        return filter;
    }
}

/// <summary>Filters a list of entities. Filters can be chained, and the farthest one in the chain is applied first.</summary>
abstract class FilterNode() : ValueNode<FilterNode>(PortId.Filters)
{
    readonly Input<FilterNode> previousFilter = new(PortId.Filters);

    public bool KeepsAllInsteadOfNone { get; set; }

    public override Input[] Inputs => [previousFilter];

    public override FilterNode GetValue(BehaviorTickData context) => this;

    public void Filter(BehaviorTickData context, List<IEntity> entities)
    {
        if (previousFilter.IsLinked)
            previousFilter.Read(context).Filter(context, entities);

        if (!KeepsAllInsteadOfNone)
        {
            DoFilter(context, entities);
            return;
        }

        var all = context.RentList();
        all.AddRange(entities);
        DoFilter(context, entities);
        if (entities.Count == 0)
            entities.AddRange(all);
    }

    /// <summary>Removes the entities that do not pass from the list.</summary>
    protected abstract void DoFilter(BehaviorTickData context, List<IEntity> entities);
}

/// <summary>A filter that checks every entity separately.</summary>
abstract class EachFilterNode : FilterNode
{
    protected abstract bool Passes(BehaviorTickData context, IEntity entity);

    protected override void DoFilter(BehaviorTickData context, List<IEntity> entities)
    {
        var kept = 0;
        for (var i = 0; i < entities.Count; i++)
        {
            if (Passes(context, entities[i]))
                entities[kept++] = entities[i];
        }

        entities.RemoveRange(kept, entities.Count - kept);
    }
}

/// <summary>Keeps the entity with the lowest mark, or the first of those with equal marks.</summary>
abstract class BestFilterNode : FilterNode
{
    /// <summary>False to exclude the entity.</summary>
    protected abstract bool TryMark(BehaviorTickData context, IEntity entity, out Fix64 mark);

    protected sealed override void DoFilter(BehaviorTickData context, List<IEntity> entities)
    {
        IEntity? best = null;
        var lowest = Fix64.Zero;
        foreach (var entity in entities)
        {
            if (!TryMark(context, entity, out var mark) || (best is not null && mark >= lowest))
                continue;

            best = entity;
            lowest = mark;
        }

        entities.Clear();
        if (best is not null)
            entities.Add(best);
    }
}
