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
        board.SetSlotHighlights(show: true);
        board.Desaturate(other => board.IsMergeable(message.UnitDefinition.DefinitionId, other));
    }

    /// <param name="slot">None when the tap was no answer.</param>
    public void End(UnitPosition? slot)
    {
        var (unitId, unitIndex) = (card!.UnitDefinition.DefinitionId, card.UnitIndex);
        var target = slot is null ? null : board.GetUnitView(slot);
        if (slot is not null && target is null)
            board.SpawnUnit(unitId, unitIndex, slot);
        else if (target is not null && board.IsMergeable(unitId, target))
            board.MergeNewUnit(unitId, unitIndex, target);

        card = null;
        board.ResetDesaturation();
        board.SetSlotHighlights(show: false);
        board.Publish(new BattleMessages.EndUnitSpawnOnTap());
    }
}
