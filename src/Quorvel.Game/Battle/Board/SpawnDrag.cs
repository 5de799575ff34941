using Quorvel.Assets;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Units;
using static Quorvel.Battle.UnitInteractionController;

namespace Quorvel.Battle;

/// <summary>Drags a new unit from its card onto a free slot, or onto an equal unit.</summary>
sealed class SpawnDrag(InteractionBoard board, IUnitsDataProvider unitsDataProvider, IAssetLoader assetLoader)
{
    BattleMessages.PrepareUnitSpawn? card;
    UnitVO? unit;

    /// <summary>Not yet a unit of the battle.</summary>
    UnitView? preview;

    public bool IsActive => preview is not null;

    public DraggedUnitVO Dragged => new(preview, unit, UnitState.UnitToSpawn);

    public void Start(BattleMessages.PrepareUnitSpawn message)
    {
        if (preview is not null)
            LetGo(validDrop: false);

        card = message;
        var unitId = message.UnitDefinition.DefinitionId;
        unit = unitsDataProvider.GetUnit(unitId);
        preview = assetLoader.GetAssetInstance<UnitView>(unitId)!;
        preview.ShowAsPreview(unitId, board.ToWorld(message.DragStartPosition));
        preview.MoveToTop(shouldBeOnTopOfOtherUnits: true);
        board.Desaturate(CanMergeInto);
        board.SetSlotHighlights(show: true);
    }

    public void Move(Finger finger)
    {
        preview!.Position = board.ToWorld(finger.ScreenPosition);
        board.Offer(board.GetUnitView(finger) is { } other && CanMergeInto(other) ? other : null);
    }

    public void Drop(Finger finger)
    {
        var slot = board.GetSlot(finger.ScreenPosition, includeSlotBuffs: false);
        LetGo(validDrop: slot is not null && board.PlaceNewUnit(card!.UnitDefinition.DefinitionId, card.UnitIndex, slot, isDragged: true));
    }

    /// <summary>Releases the preview. If the player leaves the battle during a drag, no drop follows.</summary>
    public void GiveBack()
    {
        if (preview is not null)
            assetLoader.ReleaseAssetInstance(preview.Owner);
        preview = null;
    }

    bool CanMergeInto(UnitView other) => board.IsMergeable(card!.UnitDefinition.DefinitionId, other, isDragged: true);

    void LetGo(bool validDrop)
    {
        preview!.MoveToTop(shouldBeOnTopOfOtherUnits: false);
        GiveBack();
        board.ResetDesaturation();
        board.Publish(new BattleMessages.UnitInteractionUnitDropMessage(validDrop));
    }
}
