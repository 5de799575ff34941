using Quorvel.Data;

namespace Quorvel.Simulation;

public sealed class MonsterCategoryFilterDefinition : FilterDefinition
{
    public MonsterCategory MonsterCategory { get; init; }

    internal override FilterNode CreateFilter() => new MonsterCategoryFilterNode(MonsterCategory);
}

sealed class MonsterCategoryFilterNode(MonsterCategory category) : EachFilterNode
{
    protected override bool Passes(BehaviorTickData context, IEntity entity) => ((MonsterEntity)entity).Category == category;
}
