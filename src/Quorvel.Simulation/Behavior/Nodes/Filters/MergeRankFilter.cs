namespace Quorvel.Simulation;

/// <summary>Keeps all units of the lowest (Min) or the highest (Max) rank in the list.</summary>
public sealed class MergeRankFilterDefinition : FilterDefinition
{
    public Extremity Extremity { get; init; }

    internal override FilterNode CreateFilter() => new MergeRankFilterNode(Extremity);
}

sealed class MergeRankFilterNode(Extremity extremity) : EachFilterNode
{
    // Temporary value of a single call of DoFilter.
    int wantedRank;

    protected override void DoFilter(BehaviorTickData context, List<IEntity> entities)
    {
        wantedRank = extremity == Extremity.Min ? int.MaxValue : int.MinValue;
        foreach (var entity in entities)
        {
            if (entity is UnitEntity unit)
                wantedRank = extremity == Extremity.Min ? Math.Min(wantedRank, unit.MergeRank) : Math.Max(wantedRank, unit.MergeRank);
        }

        base.DoFilter(context, entities);
    }

    protected override bool Passes(BehaviorTickData context, IEntity entity) => entity is UnitEntity unit && unit.MergeRank == wantedRank;
}
