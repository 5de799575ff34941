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
/// Turns touches on the player's own board into commands, by passing them to one of three modes: <see cref="MergeDrag"/> drags a unit
/// onto another, <see cref="SpawnDrag"/> drags a new one from its card, and <see cref="SpawnTap"/> places it by tapping a card and
/// then a slot. They only send requests; later frames show what the battle made of them.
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

        /// <summary>Lasts one frame. The next frame releases the unit but leaves the sell button visible, so that it can be pressed.</summary>
        Tapped = 3,
    }

    /// <summary>What the finger holds.</summary>
    /// <param name="UnitView">The view of a unit on the board, or the preview of a new one.</param>
    /// <param name="UnitVO">The kind of the new unit.</param>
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

    /// <summary>Whether a finger holds a unit, which blocks scrolling.</summary>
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

        // A drag from a card begins over the UI, and continues regardless of other fingers.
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
            // A tapped card still waits for its slot after the finger has scrolled the board, or pressed too long for a tap.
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
        // Otherwise the next tap would place another unit.
        if (spawnTap.IsActive)
            spawnTap.End(slot: null);
        spawnDrag.Start(message);
    }

    /// <summary>Called before this frame's <see cref="OnUpdate"/>.</summary>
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
