using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>The own board as all modes of touching it see it: who stands under a finger, who can merge, and what may be asked of the battle.</summary>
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

    // ------------------------------------------------------------------ who is where

    public Vector3 ToWorld(Vector2 screenPosition) => gameCamera.ScreenToWorld(new(screenPosition, 0)) with { Z = 0 };

    /// <summary>None where a tutorial has locked it.</summary>
    /// <param name="includeSlotBuffs">A slot whose buff is still for sale does not count.</param>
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

    /// <summary>Whether a new unit may go into the one that stands there.</summary>
    public bool IsMergeable(string unitId, UnitView target) =>
        inputRestrictionDataProvider.IsUnitMergingEnabled
        && battleSimulationDataProvider.AreUnitsMergeableWithUnitId(unitId, GetEntity(target), logError: false);

    IReadOnlyUnitEntity? GetEntity(UnitView view) => Frame.State.GetEntity(view.EntityId, EntityType.Unit) as IReadOnlyUnitEntity;

    bool HasBuffForSale(UnitPosition slot) => UnitInteractionHelper.HasBuffForSale(positionProvider, Frame.State, OwnPlayer, slot);

    // ------------------------------------------------------------------ what the battle is asked for

    public void Merge(UnitView start, UnitView end) =>
        matchService.MergeUnits(OwnPlayer, start.EntityId, start.BoardPosition, end.EntityId, end.BoardPosition, Frame.Tick);

    /// <summary>
    /// Onto a free slot, or into an equal unit that stands there. A lesson that waits for a second unit would wait for ever if the first one
    /// took it in, so what lessons forbid counts for taps and drags alike.
    /// </summary>
    /// <returns>Whether it goes to a free slot.</returns>
    public bool PlaceNewUnit(string unitId, int unitIndex, UnitPosition slot)
    {
        // What was there when the card was taken may have been spent since.
        if (!inputRestrictionDataProvider.IsUnitSpawningEnabled[unitIndex] || !CanPayUnit())
            return false;
        if (GetUnitView(slot) is not { } target)
        {
            SpawnUnit(unitId, unitIndex, slot);
            return true;
        }

        if (IsMergeable(unitId, target))
            matchService.InstantMergeUnit(OwnPlayer, target, unitId, unitIndex, Frame.Tick);
        return false;
    }

    /// <summary>A buff that is for sale on the slot is bought along with the unit. Who can't pay both gets neither.</summary>
    void SpawnUnit(string unitId, int unitIndex, UnitPosition slot)
    {
        if (HasBuffForSale(slot))
        {
            var buff = positionProvider.GetUnitSlotModifier(slot, OwnPlayer)!;
            if (!CanPayUnit(besides: buff.ManaCost))
            {
                // The icon on the slot names no price, so nobody could tell why the unit is gone.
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

    // ------------------------------------------------------------------ what is shown meanwhile

    public void SetSlotHighlights(bool show)
    {
        if (show == areSlotsHighlighted)
            return;
        areSlotsHighlighted = show;
        UnitInteractionHelper.SetUnitViewHighlights(battleSimulationDataProvider, playerProvider, simulationController, positionProvider, show);
    }

    /// <summary>Leaves their colours only to those who would take the unit that is being placed, and lets them breathe.</summary>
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

    /// <summary>Who would take the unit now rises to meet it.</summary>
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
