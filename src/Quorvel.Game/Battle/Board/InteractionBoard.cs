using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>The player's own board as the input modes use it: finds units and slots under a finger, checks merges, and sends commands to the battle.</summary>
sealed class InteractionBoard(
    Camera gameCamera,
    UnitPresenter unitPresenter,
    IMessageHubService messageHub,
    IPlayerProvider playerProvider,
    IMatchService matchService,
    SimulationController simulationController,
    IVisualizationPositionProvider positionProvider,
    IBattleSimulationDataProvider battleSimulationDataProvider,
    IInputRestrictionDataProvider inputRestrictionDataProvider)
{
    bool areSlotsHighlighted;
    UnitView? partner;

    public PlayerId OwnPlayer => playerProvider.GetOwnPlayerId();
    public IReadOnlySimulationFrame Frame => simulationController.CurrentFrame;

    // ------------------------------------------------------------------ units and slots

    public Vector3 ToWorld(Vector2 screenPosition) => gameCamera.ScreenToWorld(new(screenPosition, 0)) with { Z = 0 };

    /// <summary>Null where there is no slot, or where a tutorial has locked it.</summary>
    /// <param name="includeSlotBuffs">Whether a slot whose buff is still for sale yields null.</param>
    public UnitPosition? GetSlot(Vector2 screenPosition, bool includeSlotBuffs)
    {
        if (!positionProvider.GetUnitBoardPosition(ToWorld(screenPosition), isOwnUnit: true, out var slot) || slot!.LockedByTutorial)
            return null;
        return includeSlotBuffs && HasBuffForSale(slot) ? null : slot;
    }

    public UnitView? GetUnitView(UnitPosition slot) => unitPresenter.GetUnitView(OwnPlayer, slot);

    public UnitView? GetUnitView(Finger finger) => GetSlot(finger.ScreenPosition, includeSlotBuffs: true) is { } slot ? GetUnitView(slot) : null;

    public bool IsOnBoard(UnitView view) => unitPresenter.GetView(view.EntityId) == view;

    public void PutBack(UnitView view) => view.GlideTo(positionProvider.GetUnitWorldPosition(view.BoardPosition, isOwnUnit: true));

    public bool AreMergeable(UnitView start, UnitView end) =>
        battleSimulationDataProvider.AreUnitsMergeable(GetEntity(start), GetEntity(end), logError: false);

    /// <summary>Whether a new unit may be merged directly into one on the board.</summary>
    /// <param name="isDragged">Tutorials can forbid merging by drags, but not by taps.</param>
    public bool IsMergeable(string unitId, UnitView target, bool isDragged) =>
        (!isDragged || inputRestrictionDataProvider.IsUnitMergingEnabled)
        && battleSimulationDataProvider.AreUnitsMergeableWithUnitId(unitId, GetEntity(target), logError: false);

    IReadOnlyUnitEntity? GetEntity(UnitView view) => Frame.State.GetEntity(view.EntityId, EntityType.Unit) as IReadOnlyUnitEntity;

    bool HasBuffForSale(UnitPosition slot) => UnitInteractionHelper.HasBuffForSale(positionProvider, Frame.State, OwnPlayer, slot);

    // ------------------------------------------------------------------ commands

    public void Merge(UnitView start, UnitView end) =>
        matchService.MergeUnits(OwnPlayer, start.EntityId, start.BoardPosition, end.EntityId, end.BoardPosition, Frame.Tick);

    /// <summary>Places a new unit on a free slot, or merges it into an equal unit there.</summary>
    /// <returns>Whether the slot was free.</returns>
    public bool PlaceNewUnit(string unitId, int unitIndex, UnitPosition slot, bool isDragged)
    {
        // The mana may have been spent since the card was picked up.
        if (!inputRestrictionDataProvider.IsUnitSpawningEnabled[unitIndex] || !CanPayUnit())
            return false;
        if (GetUnitView(slot) is not { } target)
        {
            SpawnUnit(unitId, unitIndex, slot);
            return true;
        }

        if (IsMergeable(unitId, target, isDragged))
            matchService.InstantMergeUnit(OwnPlayer, target, unitId, unitIndex, Frame.Tick);
        return false;
    }

    /// <summary>Also buys the slot's buff if it is for sale. If the mana does not suffice for both, neither is bought.</summary>
    void SpawnUnit(string unitId, int unitIndex, UnitPosition slot)
    {
        if (HasBuffForSale(slot))
        {
            var buff = positionProvider.GetUnitSlotModifier(slot, OwnPlayer)!;
            if (!CanPayUnit(besides: buff.ManaCost))
            {
                // The slot's icon shows no price, so explain why no unit was placed.
                messageHub.Publish(new BattleMessages.ShowSlotBuffInfoMessage(slot, buff));
                return;
            }

            messageHub.Publish(new BattleMessages.BuySlotBuffMessage(Frame.Tick, OwnPlayer, slot));
            messageHub.Publish(new BattleMessages.HideSlotBuffInfoMessage());
        }

        matchService.SpawnUnit(OwnPlayer, unitId, Frame.Tick, slot, unitIndex);
    }

    bool CanPayUnit(int besides = 0)
    {
        var player = Frame.State.GetPlayerEntity(OwnPlayer)!;
        return player.GetMana() >= player.GetFinalUnitCost(battleSimulationDataProvider) + besides;
    }

    public void Publish<T>(T message) where T : IMessage => messageHub.Publish(message);

    // ------------------------------------------------------------------ highlights

    public void SetSlotHighlights(bool show)
    {
        if (show == areSlotsHighlighted)
            return;
        areSlotsHighlighted = show;
        UnitInteractionHelper.SetUnitViewHighlights(battleSimulationDataProvider, playerProvider, simulationController, positionProvider, show);
    }

    /// <summary>Desaturates all units except the possible merge partners, which play a looping animation.</summary>
    public void Desaturate(Func<UnitView, bool> exceptFor)
    {
        foreach (var view in OwnUnitViews)
        {
            var isInvited = exceptFor(view);
            unitPresenter.SetUnitViewDisabled(view, !isInvited);
            if (isInvited)
                view.Invite();
        }
    }

    /// <summary>Raises the unit that would merge with the dragged one if it were dropped now.</summary>
    public void Offer(UnitView? newPartner)
    {
        if (newPartner == partner)
            return;
        if (partner is not null && IsOnBoard(partner))
            partner.Invite();
        partner = newPartner;
        partner?.Lift();
    }

    public void ResetDesaturation()
    {
        partner = null;
        foreach (var view in OwnUnitViews)
        {
            unitPresenter.SetUnitViewDisabled(view, shouldBeDisabled: false);
            view.Rest();
        }
    }

    IEnumerable<UnitView> OwnUnitViews => unitPresenter.GetUnitViewsForPlayer(OwnPlayer)?.Values ?? Enumerable.Empty<UnitView>();
}
