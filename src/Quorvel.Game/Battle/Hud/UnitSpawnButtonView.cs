using System.Collections;
using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Battle;

/// <summary>
/// The card of a unit that can be placed: by dragging it, or by tapping the card and then a slot. It also
/// responds while the button is locked, so it is on the button's own object.
/// </summary>
public sealed class UnitSpawnButtonView : Component, IBeginDrag, IDrag, IEndDrag, IPointerClick
{
    static readonly int shakingParameter = Animator.Id("Shaking");

    [Authored] SceneObject deploymentDiscount = null!;
    [Authored] UnitCardView unitView = null!;
    [Authored] Text costsText = null!;
    [Authored] DefaultButton spawnUnitButton = null!;
    [Authored] Animator spawnAnimator = null!;
    [Authored] SceneObject lockedIcon = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IBattleSimulationDataProvider battleDataProvider = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly IInputRestrictionDataProvider inputRestrictionDataProvider = null!;
    [Inject] readonly ITutorialDataProvider tutorialDataProvider = null!;

    int unitIndex;
    UnitDefinition? unitDefinition;
    bool isLocked;

    bool CanSpawn => spawnUnitButton.Interactable && !isLocked;

    public void Initialize(UnitDefinition unit, int index)
    {
        (unitDefinition, unitIndex) = (unit, index);
        unitView.SetUnitDefinition(unit);
        deploymentDiscount.SetActive(false);
        UpdateSpawnButton();
        UpdateLockedState();
    }

    protected override void OnEnabled()
    {
        messageHub.Subscribe<BattleMessages.PlayerManaChangedMessage>(message => OnPlayerChanged(message.PlayerId), this);
        messageHub.Subscribe<BattleMessages.UnitCostChangedMessage>(message => OnPlayerChanged(message.PlayerId), this);
        messageHub.Subscribe<SimulationMessages.WavePhaseStartedMessage>(_ => UpdateSpawnButton(), this);
        messageHub.Subscribe<BattleMessages.EndUnitSpawnOnTap>(_ => SetSpawnAnimation(isShaking: false), this);
        messageHub.Subscribe<InputRestrictionMessages.EnableUnitSpawning>(_ => UpdateSpawnButton(), this);
        messageHub.Subscribe<SimulationMessages.PowerUpsAppliedMessage>(OnPowerUpAppliedMessage, this);
    }

    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    void OnPlayerChanged(PlayerId changed)
    {
        if (changed == playerProvider.GetOwnPlayerId())
            UpdateSpawnButton();
    }

    void UpdateSpawnButton()
    {
        if (unitDefinition is null)
            return;
        var state = simulationController.CurrentFrame.State;
        var player = state.GetPlayerEntity(playerProvider.GetOwnPlayerId())!;
        var cost = player.GetFinalUnitCost(battleDataProvider);
        var canPay = player.GetMana() >= cost;
        spawnUnitButton.SetInteractable(canPay && IsSpawningAllowed(state, player.OwnerId), desaturateOnDisable: true);
        costsText.SetFormatted("{0}", cost);
        costsText.SetAffordable(canPay);
    }

    void UpdateLockedState()
    {
        isLocked = battleDataProvider.IsUnitLocked(unitDefinition!.DefinitionId);
        lockedIcon.SetActive(isLocked);
    }

    /// <summary>With manual placement, a full board is no obstacle: the new unit can be dropped onto an equal one.</summary>
    bool IsSpawningAllowed(IReadOnlySimulationState state, PlayerId playerId) =>
        state.IsPlayPhase()
        && inputRestrictionDataProvider.IsUnitSpawningEnabled[unitIndex]
        && (battleDataProvider.GetMatchContext().UseManualPlacement || battleDataProvider.HasFreeUnitPosition(state, playerId));

    void OnPowerUpAppliedMessage(SimulationMessages.PowerUpsAppliedMessage message)
    {
        if (!message.HasPicked(playerProvider.GetOwnPlayerId(), PowerUpIds.BestDeal))
            return;
        deploymentDiscount.SetActive(true);
        UpdateSpawnButton();
    }

    // ------------------------------------------------------------------ input

    public void OnBeginDrag(PointerEvent e)
    {
        if (CanSpawn)
            messageHub.Publish(new BattleMessages.PrepareUnitSpawn(e.Position, unitIndex, unitDefinition!));
        else
            ExplainLock(e.Position);
    }

    public void OnDrag(PointerEvent e) { }

    public void OnEndDrag(PointerEvent e) { }

    public void OnPointerClick(PointerEvent e)
    {
        if (e.IsDragging || !CanSpawn)
        {
            ExplainLock(e.Position);
            return;
        }

        // The tutorial of the first battle teaches dragging.
        if (tutorialDataProvider.IsTutorialFinished(TutorialKeys.FirstBattle))
            StartRoutine(PrepareUnitSpawnOnTap());
    }

    /// <summary>Waits until the board has handled this tap, which ends the previous choice.</summary>
    IEnumerator PrepareUnitSpawnOnTap()
    {
        yield return Wait.EndOfFrame;
        messageHub.Publish(new BattleMessages.PrepareUnitSpawnOnTap(unitIndex, unitDefinition!));
        SetSpawnAnimation(isShaking: true);
    }

    void ExplainLock(Vector2 position)
    {
        if (isLocked)
            messageHub.Publish(new FloatingTextMessages.SpawnFloatingTextMessage(LocaKeys.Features.Battle.UnitLocked, IsLocaId: true, position));
    }

    void SetSpawnAnimation(bool isShaking) => spawnAnimator.SetBool(shakingParameter, isShaking);
}
