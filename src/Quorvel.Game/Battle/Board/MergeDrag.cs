using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using static Quorvel.Battle.UnitInteractionController;

namespace Quorvel.Battle;

/// <summary>A unit is picked up and dropped onto another one to merge the two. Anywhere else it goes back to its slot.</summary>
sealed class MergeDrag(
    InteractionBoard board, ITutorialDataProvider tutorialDataProvider, IInputRestrictionDataProvider inputRestrictionDataProvider)
{
    const int HighestMergeRank = 7;

    /// <summary>So long a unit lies where it was dropped: the battle has answered by then.</summary>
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

    /// <summary>The unit was tapped, not dragged: in a battle against the pests that shows the button which sells it.</summary>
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

        // It stays on the other one: were it put back, it would flash up there before it goes.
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

    /// <summary>Units go while they are held: a spell shuffles the board, or the battle begins again. Others are not allowed to merge.</summary>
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
