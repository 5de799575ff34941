using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Keeps the youngest (Min) or the oldest (Max) entity.</summary>
public sealed class AgeFilterDefinition : FilterDefinition
{
    public Extremity Extremity { get; init; }

    internal override FilterNode CreateFilter() => new AgeFilterNode(Extremity);
}

sealed class AgeFilterNode(Extremity extremity) : BestFilterNode
{
    protected override bool TryMark(BehaviorTickData context, IEntity entity, out Fix64 mark)
    {
        // Ids are numbered in order of creation, so the highest one is the youngest.
        mark = extremity == Extremity.Min ? -entity.EntityId.Value : entity.EntityId.Value;
        return true;
    }
}
