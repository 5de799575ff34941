using Quorvel.Core;

namespace Quorvel.Battle;

/// <summary>Places a unit with two taps: one on its card, one on a slot. The second tap ends the mode wherever it lands.</summary>
sealed class SpawnTap(InteractionBoard board)
{
    BattleMessages.PrepareUnitSpawnOnTap? card;

    public bool IsActive => card is not null;

    public void Start(BattleMessages.PrepareUnitSpawnOnTap message)
    {
        card = message;
        ShowPlaces();
    }

    /// <summary>Also restores the highlights after a unit on the board has been dragged in between.</summary>
    public void ShowPlaces()
    {
        board.SetSlotHighlights(show: true);
        board.Desaturate(other => board.IsMergeable(card!.UnitDefinition.DefinitionId, other, isDragged: false));
    }

    /// <param name="slot">Null if the second tap did not hit a slot.</param>
    public void End(UnitPosition? slot)
    {
        if (slot is not null)
            board.PlaceNewUnit(card!.UnitDefinition.DefinitionId, card.UnitIndex, slot, isDragged: false);

        card = null;
        board.ResetDesaturation();
        board.SetSlotHighlights(show: false);
        board.Publish(new BattleMessages.EndUnitSpawnOnTap());
    }
}
