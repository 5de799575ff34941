using Quorvel.Assets;
using Quorvel.Audio;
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
/// Makes commands of touches on the own board: it follows the fingers and hands them to the one of three modes that they mean. Units are
/// dragged onto others (<see cref="MergeDrag"/>), dragged from their card (<see cref="SpawnDrag"/>), or a card is tapped and then a slot
/// (<see cref="SpawnTap"/>). They only ask; the next frames show what the battle has made of it.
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
    /// <param name="UnitView">Of a unit on the board, or a preview of a new one.</param>
    /// <param name="UnitVO">The kind of a new one.</param>
    public readonly record struct DraggedUnitVO(UnitView? UnitView, UnitVO? UnitVO, UnitState State)
    {
        public bool InSimulation => UnitView is { EntityDefinitionId.Length: > 0 };
    }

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
    [Inject] readonly IAudioService audioService = null!;
    [Inject] readonly AudioAssetCatalogue audioAssetCatalogue = null!;

    InteractionBoard board = null!;
    MergeDrag mergeDrag = null!;
    SpawnDrag spawnDrag = null!;
    SpawnTap spawnTap = null!;

    /// <summary>A finger holds a unit: the board must not scroll.</summary>
    public bool IsInteractingWithUnit => Dragged.UnitView is not null;

    DraggedUnitVO Dragged => spawnDrag.IsActive ? spawnDrag.Dragged : mergeDrag.Dragged;

    [Inject]
    internal void Inject()
    {
        board = new(
            gameCamera,
            unitPresenter,
            messageHub,
            playerProvider,
            matchService,
            simulationController,
            positionProvider,
            battleSimulationDataProvider,
            inputRestrictionDataProvider);
        mergeDrag = new(board, tutorialDataProvider, inputRestrictionDataProvider);
        spawnDrag = new(board, unitsDataProvider, assetLoader);
        spawnTap = new(board);

        TouchInput.FingerTap += OnFingerTap;
        messageHub.Subscribe<BattleMessages.PrepareUnitSpawn>(OnPrepareUnitSpawn, this);
        messageHub.Subscribe<BattleMessages.PrepareUnitSpawnOnTap>(spawnTap.Start, this);
        messageHub.Subscribe<BattleMessages.SellUnitMessage>(_ => attackRangePresenter.HideAttackRange(), this);
    }

    protected override void OnDestroyed()
    {
        TouchInput.FingerTap -= OnFingerTap;
        spawnDrag?.GiveBack();
        messageHub?.UnsubscribeAll(this);
    }

    protected override void OnUpdate(float dt)
    {
        if (!simulationController.MatchInitialized)
            return;

        mergeDrag.ForgetLostUnits();
        var fingers = TouchInput.Instance.Fingers;

        // A new unit follows its finger although that began on a card, and whatever other fingers do.
        if (InteractionHelper.ShouldIgnoreInput(fingers, 1) && !spawnDrag.IsActive)
        {
            mergeDrag.Cancel();
            return;
        }

        if (fingers is not [var finger, ..])
            return;
        if (finger.Down)
        {
            if (!IsInteractingWithUnit && mergeDrag.TryPick(finger))
                audioService.PlaySoundEffect(audioAssetCatalogue.Ui_Button_Tap, volume: 0.6f);
        }
        else if (finger.Up)
        {
            if (spawnDrag.IsActive)
                spawnDrag.Drop(finger);
            else
                mergeDrag.Drop(finger);
            // A card that was tapped still waits for its slot when the finger has pulled the board, or pressed too long for a tap.
            if (spawnTap.IsActive)
                spawnTap.ShowPlaces();
            else
                board.SetSlotHighlights(show: false);
        }
        else if (spawnDrag.IsActive)
            spawnDrag.Move(finger);
        else
            mergeDrag.Move(finger);

        UpdateUnitUI();
    }

    void OnPrepareUnitSpawn(BattleMessages.PrepareUnitSpawn message)
    {
        if (!inputRestrictionDataProvider.IsUnitSpawningEnabled[message.UnitIndex])
            return;
        mergeDrag.Cancel();
        // Or the next tap would place one more.
        if (spawnTap.IsActive)
            spawnTap.End(slot: null);
        spawnDrag.Start(message);
    }

    /// <summary>Comes before this frame's step.</summary>
    void OnFingerTap(Finger finger)
    {
        if (!simulationController.MatchInitialized)
            return;

        var slot = InteractionHelper.ShouldIgnoreInput(TouchInput.Instance.Fingers, 1)
            ? null
            : board.GetSlot(finger.StartScreenPosition, includeSlotBuffs: false);
        if (spawnTap.IsActive)
            spawnTap.End(slot);
        else if (slot is not null && board.GetUnitView(slot) is { } unit)
            OnUnitTapped(finger, unit);
    }

    void OnUnitTapped(Finger finger, UnitView unit)
    {
        if (unit.IsPetrified)
        {
            messageHub.Publish(new FloatingTextMessages.SpawnFloatingTextMessage(
                LocaKeys.Features.Battle.Petrified, IsLocaId: true, finger.StartScreenPosition));
        }
        else if (battleSimulationDataProvider.IsPveBattle()
            && unit.BoardPosition == board.GetSlot(finger.ScreenPosition, includeSlotBuffs: true))
        {
            mergeDrag.Tap();
        }
    }

    void UpdateUnitUI()
    {
        var dragged = Dragged;
        if (dragged.State == UnitState.Tapped)
            unitSellPresenter.ShowSellButton(board.OwnPlayer, dragged.UnitView!, dragged.UnitView!.Transform.Position);
        else
            unitSellPresenter.HideSellButton();
        if (dragged.UnitView is null)
            attackRangePresenter.HideAttackRange();
        else
            attackRangePresenter.ShowAttackRange(dragged);
    }
}
