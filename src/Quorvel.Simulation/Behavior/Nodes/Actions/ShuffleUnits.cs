namespace Quorvel.Simulation;

/// <summary>Replaces units with random ones from the owner's deck. Rank and slot stay the same.</summary>
public sealed class ShuffleUnitsDefinition : Definition
{
    internal override Node CreateNode() => new ShuffleUnitsNode();
}

sealed class ShuffleUnitsNode : ActionNode
{
    readonly TargetInputs targets = new(PortId.Unit, PortId.UnitList);

    public override Input[] Inputs => targets.Inputs;

    protected override void Act(BehaviorTickData context)
    {
        foreach (var target in targets.Read(context))
        {
            if (target is UnitEntity unit)
                Shuffle(context, unit);
        }
    }

    static void Shuffle(BehaviorTickData context, UnitEntity unit)
    {
        context.State.RemoveEntity(unit.EntityId, EntityType.Unit);

        var deck = context.BattleDataProvider.GetMatchContext().GetPlayer(unit.OwnerId)!.Deck;
        var card = deck[context.RandomProvider.GetIntInRange(unit.OwnerId, unit.EntityId, context.Tick, 0, deck.Count)];
        context.State.AddEntity(EntityFactory.CreateUnitEntity(
            context,
            unit.OwnerId,
            card.DefinitionId,
            cardLevel: card.CardLevel,
            mergeRank: unit.MergeRank,
            manaPowerUp: context.GetPlayer(unit.OwnerId)!.GetManaPowerUpLevel(card.DefinitionId),
            position: unit.Position,
            recordCreation: false,
            changeContext: new ChangeContext(true, unit.DefinitionId, null)));
    }
}
