namespace Quorvel.Simulation;

/// <summary>Replaces units with ones of the next higher or lower rank. Lowering a unit of the first rank removes it.</summary>
public sealed class MergeRankDefinition : Definition
{
    internal override Node CreateNode() => new MergeRankNode();
}

sealed class MergeRankNode : UnitChangeNode
{
    readonly Input<bool> isUpgrade = new(PortId.IsUpgrade);

    public override Input[] Inputs => [.. base.Inputs, isUpgrade];

    protected override List<IEntity> FindChanged(BehaviorTickData context, List<EntityId> ids)
    {
        // Also includes units that were removed because they were of the first rank.
        var changed = context.RentList();
        foreach (var id in ids)
        {
            if ((context.State.GetEntity(id, EntityType.Unit) ?? context.State.GetEntity(id, EntityType.ToBeDestroyed)) is { } unit)
                changed.Add(unit);
        }

        return changed;
    }

    protected override EntityId Change(BehaviorTickData context, UnitEntity unit)
    {
        var upgrade = isUpgrade.Read(context, false);
        if (upgrade && unit.MergeRank >= context.BattleDataProvider.GetMaxUnitMergeRank())
            return EntityId.Invalid;

        var id = unit.EntityId;
        if (upgrade || unit.MergeRank > 1)
        {
            var successor = EntityFactory.CreateUnitEntity(
                context,
                context.OwnPlayerId,
                unit.DefinitionId,
                cardLevel: unit.CardLevel,
                mergeRank: unit.MergeRank + (upgrade ? 1 : -1),
                manaPowerUp: unit.ManaPowerUp,
                position: unit.Position,
                recordCreation: false,
                changeContext: new ChangeContext(true, unit.DefinitionId, null));
            context.State.AddEntity(successor);
            if (upgrade)
                UnitUtils.RecordRank(context.State, successor);
            id = successor.EntityId;
        }

        unit.ChangeContext = ChangeContext.Default;
        context.State.RemoveEntity(unit.EntityId, EntityType.Unit);
        return id;
    }
}
