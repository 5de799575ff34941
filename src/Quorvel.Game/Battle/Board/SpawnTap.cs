using Quorvel.Core;

namespace Quorvel.Battle;

/// <summary>A card was tapped; the next tap says where its unit goes. Whatever it hits, it is the last one.</summary>
sealed class SpawnTap(InteractionBoard board)
{
    BattleMessages.PrepareUnitSpawnOnTap? card;

    public bool IsActive => card is not null;

    public void Start(BattleMessages.PrepareUnitSpawnOnTap message)
    {
        card = message;
        ShowPlaces();
    }

    /// <summary>Also after the finger has moved a unit of the board meanwhile, which had places of its own.</summary>
    public void ShowPlaces()
    {
        board.SetSlotHighlights(show: true);
        board.Desaturate(other => board.IsMergeable(card!.UnitDefinition.DefinitionId, other));
    }

    /// <param name="slot">None when the tap was no answer.</param>
    public void End(UnitPosition? slot)
    {
        if (slot is not null)
            board.PlaceNewUnit(card!.UnitDefinition.DefinitionId, card.UnitIndex, slot);

        card = null;
        board.ResetDesaturation();
        board.SetSlotHighlights(show: false);
        board.Publish(new BattleMessages.EndUnitSpawnOnTap());
    }
}
