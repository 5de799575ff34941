using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using static Quorvel.Battle.UnitInteractionController;

namespace Quorvel.Battle;

/// <summary>Drags a unit onto another one to merge the two. Dropped anywhere else, it returns to its slot.</summary>
sealed class MergeDrag(
    InteractionBoard board, ITutorialDataProvider tutorialDataProvider, IInputRestrictionDataProvider inputRestrictionDataProvider)
{
    const int HighestMergeRank = 7;

    /// <summary>How long a dropped unit stays in place; by then the battle has executed or rejected the merge.</summary>
    const uint TicksUntilAnswer = 3;

    UnitView? held;
    bool isTapped;
    (UnitView View, uint Tick)? merging;

    public DraggedUnitVO Dragged => held is null ? default : new(held, null, isTapped ? UnitState.Tapped : UnitState.UnitToMerge);

    public bool TryPick(Finger finger)
    {
        if (!inputRestrictionDataProvider.IsUnitMergingEnabled
            || board.GetSlot(finger.StartScreenPosition, includeSlotBuffs: true) is not { } slot
            || board.GetUnitView(slot) is not { IsPetrified: false, MergeRank: < HighestMergeRank } view
            || !IsInteractionAllowed(view.Owner))
        {
            return false;
        }

        held = view;
        view.MoveToTop(shouldBeOnTopOfOtherUnits: true);
        board.Desaturate(other => other == view || board.AreMergeable(view, other));
        view.PickUp();
        return true;
    }

    /// <summary>Marks the held unit as tapped rather than dragged, which shows its sell button in battles against monsters.</summary>
    public void Tap() => isTapped = held is not null;

    public void Move(Finger finger)
    {
        if (held is not { } unit)
            return;
        if (unit.IsPetrified)
        {
            Cancel();
            return;
        }

        unit.Position = board.ToWorld(finger.ScreenPosition);
        board.Offer(FindPartner(unit, finger));
    }

    public void Drop(Finger finger)
    {
        if (held is not { } start || isTapped)
            return;
        if (FindPartner(start, finger) is not { } end)
        {
            Cancel();
            return;
        }

        board.Merge(start, end);

        // It stays on its partner: back in its slot, it would flash up there before it disappears.
        merging = (start, board.Frame.Tick);
        LetGo(validDrop: true);
    }

    public void Cancel()
    {
        if (held is not { } unit)
            return;
        LetGo(validDrop: false);
        board.PutBack(unit);
    }

    /// <summary>Releases a held unit that no longer exists (after a shuffling spell or a restart), and returns units whose merge was rejected.</summary>
    public void ForgetLostUnits()
    {
        if (merging is var (view, tick) && (!board.IsOnBoard(view) || board.Frame.Tick > tick + TicksUntilAnswer))
        {
            if (board.IsOnBoard(view) && view != held)
                board.PutBack(view);
            merging = null;
        }

        if (held is not null && !board.IsOnBoard(held))
            LetGo(validDrop: false);
    }

    UnitView? FindPartner(UnitView unit, Finger finger) =>
        board.GetUnitView(finger) is { } other && board.AreMergeable(unit, other) ? other : null;

    void LetGo(bool validDrop)
    {
        held!.MoveToTop(shouldBeOnTopOfOtherUnits: false);
        board.ResetDesaturation();
        (held, isTapped) = (null, false);
        board.Publish(new BattleMessages.UnitInteractionUnitDropMessage(validDrop));
    }

    bool IsInteractionAllowed(SceneObject unit) =>
        !tutorialDataProvider.IsTutorialRunning(TutorialKeys.FirstBattle)
        || inputRestrictionDataProvider.IgnoreWhitelist
        || inputRestrictionDataProvider.IsObjectWhitelisted(unit);
}
