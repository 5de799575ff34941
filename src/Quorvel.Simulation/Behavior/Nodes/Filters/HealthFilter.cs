using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Keeps the monster with the least (Min) or the most (Max) health.</summary>
public sealed class HealthFilterDefinition : FilterDefinition
{
    public Extremity Extremity { get; init; }

    internal override FilterNode CreateFilter() => new HealthFilterNode(Extremity);
}

sealed class HealthFilterNode(Extremity extremity) : BestFilterNode
{
    protected override bool TryMark(BehaviorTickData context, IEntity entity, out Fix64 mark)
    {
        mark = default;
        if (entity is not MonsterEntity monster)
            return false;

        mark = extremity == Extremity.Min ? monster.Health.Value : -monster.Health.Value;
        return true;
    }
}
