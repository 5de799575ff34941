using System.Numerics;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>
/// Makes commands of touches on the own board: units are dragged onto others to merge, dragged or tapped from their card onto a slot, and
/// tapped to be sold. It only asks; the next frames show what the battle has made of it.
/// </summary>
public sealed class UnitInteractionController : Component
{
    public enum UnitState
    {
        None = 0,

        /// <summary>A unit of the board is being moved.</summary>
        UnitToMerge = 1,

        /// <summary>A new unit is being dragged from its card.</summary>
        UnitToSpawn = 2,

        /// <summary>
        /// Lasts one frame: the next one lets go of the unit without touching what is shown beside it, so the sell button can be pressed.
        /// </summary>
        Tapped = 3,
    }

    /// <summary>What the finger holds.</summary>
    public struct DraggedUnitVO
    {
        /// <summary>Of a unit on the board, or a preview of a new one.</summary>
        public UnitView? UnitView { get; set; }

        /// <summary>The kind that was dragged from a card last.</summary>
        public UnitVO? UnitVO { get; set; }

        public UnitState State { get; set; }

        public readonly bool InSimulation => UnitView is { EntityDefinitionId.Length: > 0 };
    }

    const int HighestMergeRank = 7;

    /// <summary>So long a unit lies where it was dropped: the battle has answered by then.</summary>
    const uint TicksUntilAnswer = 3;

    [Authored] Camera gameCamera = null!;
    [Authored] UnitPresenter unitPresenter = null!;
    [Authored] UnitSellPresenter unitSellPresenter = null!;
    [Authored] AttackRangePresenter attackRangePresenter = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly IMatchService matchService = null!;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IVisualizationPositionProvider positionProvider = null!;
    [Inject] readonly IUnitsDataProvider unitsDataProvider = null!;
    [Inject] readonly IBattleSimulationDataProvider battleSimulationDataProvider = null!;
    [Inject] readonly ITutorialDataProvider tutorialDataProvider = null!;
    [Inject] readonly IAssetLoader assetLoader = null!;
    [Inject] readonly IInputRestrictionDataProvider inputRestrictionDataProvider = null!;

    DraggedUnitVO dragged;
    (UnitView View, uint Tick)? merging;
    bool tapToSpawnUnitInProgress;
    bool unitSlotViewHighlightsActive;
    BattleMessages.PrepareUnitSpawn? lastPrepareUnitSpawnMessage;
    BattleMessages.PrepareUnitSpawnOnTap? lastPrepareUnitOnTapSpawnMessage;

    /// <summary>A finger holds a unit: the board must not scroll.</summary>
    public bool IsInteractingWithUnit => dragged.UnitView is not null;

    PlayerId OwnPlayer => playerProvider.GetOwnPlayerId();
    IReadOnlySimulationFrame Frame => simulationController.CurrentFrame;

    [Inject]
    internal void Inject()
    {
        TouchInput.FingerTap += OnFingerTap;
        messageHub.Subscribe<BattleMessages.PrepareUnitSpawn>(OnPrepareUnitSpawn, this);
        messageHub.Subscribe<BattleMessages.PrepareUnitSpawnOnTap>(OnPrepareUnitSpawnOnTap, this);
        messageHub.Subscribe<BattleMessages.SellUnitMessage>(_ => attackRangePresenter.HideAttackRange(), this);
    }

    protected override void OnDestroyed()
    {
        TouchInput.FingerTap -= OnFingerTap;
        messageHub?.UnsubscribeAll(this);
    }

    protected override void OnUpdate(float dt)
    {
        if (!simulationController.MatchInitialized)
            return;

        ForgetLostUnits();
        var fingers = TouchInput.Instance.Fingers;

        // A new unit follows its finger although that began on a card, and whatever other fingers do.
        if (InteractionHelper.ShouldIgnoreInput(fingers, 1) && dragged.State != UnitState.UnitToSpawn)
        {
            if (IsInteractingWithUnit)
                CancelDrag(validDrop: false);
            return;
        }

        if (fingers is not [var finger, ..])
            return;
        if (finger.Down)
        {
            if (!IsInteractingWithUnit)
                TryPickUnit(finger);
        }
        else if (finger.Up)
        {
            if (IsInteractingWithUnit)
                TryDropUnit(finger);
            SetUnitSlotViewHighlights(show: false);
        }
        else if (IsInteractingWithUnit)
            UpdateDraggedUnitPosition(finger);

        UpdateUnitUI();
    }

    // ------------------------------------------------------------------ picking up and moving

    void TryPickUnit(Finger finger)
    {
        if (!inputRestrictionDataProvider.IsUnitMergingEnabled
            || GetUnlockedBoardPosition(finger.StartScreenPosition, includeSlotBuffs: true) is not { } slot)
        {
            return;
        }

        dragged.UnitView = GetUnitView(slot) is { } view && IsInteractionAllowed(view.Owner) ? view : null;
        if (dragged.UnitView is null)
            return;
        if (dragged.UnitView.IsPetrified || dragged.UnitView.MergeRank >= HighestMergeRank)
        {
            dragged.UnitView = null;
            return;
        }

        dragged.UnitView.MoveToTop(shouldBeOnTopOfOtherUnits: true);
        DesaturateNonMergeableUnits(dragged.UnitView);
        dragged.State = UnitState.UnitToMerge;
    }

    bool IsInteractionAllowed(SceneObject unit) =>
        !tutorialDataProvider.IsTutorialRunning(TutorialKeys.FirstBattle)
        || inputRestrictionDataProvider.IgnoreWhitelist
        || inputRestrictionDataProvider.IsObjectWhitelisted(unit);

    void UpdateDraggedUnitPosition(Finger finger)
    {
        var view = dragged.UnitView!;
        if (view.IsPetrified)
            CancelDrag(validDrop: false);
        else
            view.Position = ToWorld(finger.ScreenPosition);
    }

    // ------------------------------------------------------------------ dropping

    void TryDropUnit(Finger finger)
    {
        if (dragged.State == UnitState.UnitToSpawn)
            TryToSpawnUnit(finger);
        else if (dragged.State == UnitState.UnitToMerge)
            TryToMergeUnit(finger);
    }

    void TryToMergeUnit(Finger finger)
    {
        var start = dragged.UnitView!;
        if (GetUnlockedBoardPosition(finger.ScreenPosition, includeSlotBuffs: true) is not { } slot
            || GetUnitView(slot) is not { } end
            || !battleSimulationDataProvider.AreUnitsMergeable(GetUnitEntity(start), GetUnitEntity(end), logError: false))
        {
            CancelDrag(validDrop: false);
            return;
        }

        matchService.MergeUnits(OwnPlayer, start.EntityId, start.BoardPosition, end.EntityId, end.BoardPosition, Frame.Tick);

        // It stays on the other one: were it put back, it would flash up there before it goes.
        merging = (start, Frame.Tick);
        ResetDraggedUnit(validDrop: true);
    }

    void TryToSpawnUnit(Finger finger)
    {
        var (unitId, unitIndex) = (lastPrepareUnitSpawnMessage!.UnitDefinition.DefinitionId, lastPrepareUnitSpawnMessage.UnitIndex);
        if (GetUnlockedBoardPosition(finger.ScreenPosition, includeSlotBuffs: false) is not { } slot)
        {
            ResetDraggedUnit(validDrop: false);
            return;
        }

        if (GetUnitView(slot) is not { } target)
        {
            SpawnUnit(slot, unitId, unitIndex);
            ResetDraggedUnit(validDrop: true);
            return;
        }

        if (inputRestrictionDataProvider.IsUnitMergingEnabled && IsMergeable(unitId, target))
            matchService.InstantMergeUnit(OwnPlayer, target, unitId, unitIndex, Frame.Tick);
        ResetDraggedUnit(validDrop: false);
    }

    /// <summary>A buff that is for sale on the slot is bought along with the unit. Who can't pay both gets neither.</summary>
    void SpawnUnit(UnitPosition slot, string unitId, int unitIndex)
    {
        if (UnitInteractionHelper.HasBuffForSale(positionProvider, Frame.State, OwnPlayer, slot))
        {
            var player = Frame.State.GetPlayerEntity(OwnPlayer)!;
            var buff = positionProvider.GetUnitSlotModifier(slot, OwnPlayer)!;
            if (player.GetMana() < buff.ManaCost + player.GetFinalUnitCost(battleSimulationDataProvider))
                return;
            messageHub.Publish(new BattleMessages.BuySlotBuffMessage(Frame.Tick, OwnPlayer, slot));
            messageHub.Publish(new BattleMessages.HideSlotBuffInfoMessage());
        }

        matchService.SpawnUnit(OwnPlayer, unitId, Frame.Tick, slot, unitIndex);
    }

    void CancelDrag(bool validDrop)
    {
        PutBack(dragged.UnitView!);
        ResetDraggedUnit(validDrop);
    }

    void PutBack(UnitView view) => view.Position = positionProvider.GetUnitWorldPosition(view.BoardPosition, isOwnUnit: true);

    /// <summary>Units go while they are held: a spell shuffles the board, or the battle begins again. Others are not allowed to merge.</summary>
    void ForgetLostUnits()
    {
        if (merging is var (view, tick) && (!IsOnBoard(view) || Frame.Tick > tick + TicksUntilAnswer))
        {
            if (IsOnBoard(view) && view != dragged.UnitView)
                PutBack(view);
            merging = null;
        }

        if (dragged.InSimulation && !IsOnBoard(dragged.UnitView!))
            ResetDraggedUnit(validDrop: false);
    }

    bool IsOnBoard(UnitView view) => unitPresenter.GetView(view.EntityId) == view;

    void ResetDraggedUnit(bool validDrop)
    {
        var view = dragged.UnitView!;
        view.MoveToTop(shouldBeOnTopOfOtherUnits: false);
        if (dragged.State == UnitState.UnitToSpawn)
            assetLoader.ReleaseAssetInstance(view.Owner);
        ResetDesaturation();
        (dragged.UnitView, dragged.State) = (null, UnitState.None);
        messageHub.Publish(new BattleMessages.UnitInteractionUnitDropMessage(validDrop));
    }

    // ------------------------------------------------------------------ new units

    void OnPrepareUnitSpawn(BattleMessages.PrepareUnitSpawn message)
    {
        if (!inputRestrictionDataProvider.IsUnitSpawningEnabled[message.UnitIndex])
            return;

        var unitId = message.UnitDefinition.DefinitionId;
        var view = assetLoader.GetAssetInstance<UnitView>(unitId)!;
        view.ShowAsPreview(unitId, ToWorld(message.DragStartPosition));
        dragged = new() { UnitView = view, UnitVO = unitsDataProvider.GetUnit(unitId), State = UnitState.UnitToSpawn };
        view.MoveToTop(shouldBeOnTopOfOtherUnits: true);
        DesaturateNonMergeableUnitsWithId(message.UnitDefinition);
        SetUnitSlotViewHighlights(show: true);
        lastPrepareUnitSpawnMessage = message;
    }

    void OnPrepareUnitSpawnOnTap(BattleMessages.PrepareUnitSpawnOnTap message)
    {
        if (!tutorialDataProvider.IsTutorialFinished(TutorialKeys.FirstBattle))
            return;
        tapToSpawnUnitInProgress = true;
        SetUnitSlotViewHighlights(show: true);
        lastPrepareUnitOnTapSpawnMessage = message;
        DesaturateNonMergeableUnitsWithId(message.UnitDefinition);
    }

    /// <summary>Comes before this frame's step.</summary>
    void OnFingerTap(Finger finger)
    {
        if (!simulationController.MatchInitialized)
            return;
        if (!InteractionHelper.ShouldIgnoreInput(TouchInput.Instance.Fingers, 1))
        {
            if (GetUnlockedBoardPosition(finger.StartScreenPosition, includeSlotBuffs: false) is { } slot)
            {
                OnSlotTapped(finger, slot);
                return;
            }

            dragged.State = UnitState.None;
        }

        if (tapToSpawnUnitInProgress)
            CancelUnitSpawnOnTap();
    }

    void OnSlotTapped(Finger finger, UnitPosition slot)
    {
        var target = GetUnitView(slot);
        if (tapToSpawnUnitInProgress)
        {
            var (unitId, unitIndex) = (lastPrepareUnitOnTapSpawnMessage!.UnitDefinition.DefinitionId, lastPrepareUnitOnTapSpawnMessage.UnitIndex);
            if (target is null)
                SpawnUnit(slot, unitId, unitIndex);
            else if (IsMergeable(unitId, target))
                matchService.InstantMergeUnit(OwnPlayer, target, unitId, unitIndex, Frame.Tick);
            CancelUnitSpawnOnTap();
        }
        else if (target is { IsPetrified: true })
        {
            messageHub.Publish(new FloatingTextMessages.SpawnFloatingTextMessage(
                LocaKeys.Features.Battle.Petrified, IsLocaId: true, finger.StartScreenPosition));
        }
        else if (target is not null
            && battleSimulationDataProvider.IsPveBattle()
            && target.BoardPosition == GetUnlockedBoardPosition(finger.ScreenPosition, includeSlotBuffs: true))
        {
            dragged.State = UnitState.Tapped;
        }
    }

    void CancelUnitSpawnOnTap()
    {
        ResetDesaturation();
        SetUnitSlotViewHighlights(show: false);
        tapToSpawnUnitInProgress = false;
        messageHub.Publish(new BattleMessages.EndUnitSpawnOnTap());
    }

    // ------------------------------------------------------------------ what is shown meanwhile

    void UpdateUnitUI()
    {
        if (dragged is { UnitView: { } view, State: not UnitState.None })
        {
            if (dragged.State == UnitState.Tapped)
                unitSellPresenter.ShowSellButton(OwnPlayer, view, view.Transform.Position);
            else
                unitSellPresenter.HideSellButton();
            attackRangePresenter.ShowAttackRange(dragged);
        }
        else
        {
            unitSellPresenter.HideSellButton();
            attackRangePresenter.HideAttackRange();
        }
    }

    void SetUnitSlotViewHighlights(bool show)
    {
        if (show == unitSlotViewHighlightsActive)
            return;
        unitSlotViewHighlightsActive = show;
        UnitInteractionHelper.SetUnitViewHighlights(battleSimulationDataProvider, playerProvider, simulationController, positionProvider, show);
    }

    void DesaturateNonMergeableUnits(UnitView held)
    {
        var heldUnit = GetUnitEntity(held);
        foreach (var view in OwnUnitViews)
        {
            if (view != held)
                unitPresenter.SetUnitViewDisabled(view, !battleSimulationDataProvider.AreUnitsMergeable(heldUnit, GetUnitEntity(view), logError: false));
        }
    }

    void DesaturateNonMergeableUnitsWithId(UnitDefinition unitDefinition)
    {
        foreach (var view in OwnUnitViews)
            unitPresenter.SetUnitViewDisabled(view, !IsMergeable(unitDefinition.DefinitionId, view));
    }

    void ResetDesaturation()
    {
        foreach (var view in OwnUnitViews)
            unitPresenter.SetUnitViewDisabled(view, shouldBeDisabled: false);
    }

    // ------------------------------------------------------------------ who is where

    IEnumerable<UnitView> OwnUnitViews => unitPresenter.GetUnitViewsForPlayer(OwnPlayer)?.Values ?? Enumerable.Empty<UnitView>();

    Vector3 ToWorld(Vector2 screenPosition) => gameCamera.ScreenToWorld(new(screenPosition, 0)) with { Z = 0 };

    UnitView? GetUnitView(UnitPosition slot) => unitPresenter.GetUnitView(OwnPlayer, slot);

    IReadOnlyUnitEntity? GetUnitEntity(UnitView view) => Frame.State.GetEntity(view.EntityId, EntityType.Unit) as IReadOnlyUnitEntity;

    bool IsMergeable(string unitId, UnitView target) =>
        battleSimulationDataProvider.AreUnitsMergeableWithUnitId(unitId, GetUnitEntity(target), logError: false);

    /// <param name="includeSlotBuffs">A slot whose buff is still for sale does not count.</param>
    UnitPosition? GetUnlockedBoardPosition(Vector2 screenPosition, bool includeSlotBuffs)
    {
        if (!positionProvider.GetUnitBoardPosition(ToWorld(screenPosition), isOwnUnit: true, out var slot) || slot!.LockedByTutorial)
            return null;
        return includeSlotBuffs && UnitInteractionHelper.HasBuffForSale(positionProvider, Frame.State, OwnPlayer, slot) ? null : slot;
    }
}
