using System.Collections;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>The power-ups that a player has selected. Tapping one shows its description.</summary>
public sealed class BattlePowerUpsView : Component
{
    [Authored] RowList rows = null!;
    [Authored] OutsideAreaClickDetector backgroundClickBehaviour = null!;
    [Authored] SceneObject toolTip = null!;
    [Authored] Text toolTipText = null!;
    [Authored] float waitTimeForClosingTooltip = 5;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IGameDefinitionDataProvider definitionDataProvider = null!;
    [Inject] readonly IconFactory iconFactory = null!;
    [Inject] readonly IBattleSimulationDataProvider battleSimulationDataProvider = null!;
    [Inject] readonly SimulationController simulationController = null!;

    readonly List<PlayerPowerUpInfo> selectedPowerUps = [];
    PlayerId playerId;
    Routine? tooltipRoutine;

    public void Init(PlayerId player) => playerId = player;

    protected override void OnEnabled()
    {
        messageHub.Subscribe<SimulationMessages.PowerUpsAppliedMessage>(OnPowerUpsApplied, this);
        messageHub.Subscribe<SimulationMessages.PowerUpRemovedMessage>(OnPowerUpRemoved, this);
        messageHub.Subscribe<BattleMessages.RestartBattleMessage>(_ => Remove(_ => true), this);
    }

    protected override void OnDisabled() => CloseTooltip();
    protected override void OnDestroyed() => messageHub?.UnsubscribeAll(this);

    void OnPowerUpsApplied(SimulationMessages.PowerUpsAppliedMessage message)
    {
        if (battleSimulationDataProvider.IsPveBattle() || !message.SelectedPowerUps.TryGetValue(playerId, out var picked))
            return;
        selectedPowerUps.Add(picked);
        ShowPowerUps();
    }

    void ShowPowerUps() => rows.Show<BattlePowerUpReelItemView, PlayerPowerUpInfo>(selectedPowerUps, (row, powerUp) =>
    {
        row.SetButtonInteraction(true);
        row.SetFinalView(powerUp, iconFactory.GetPowerUpIcon(powerUp.PowerUpId), tapped => OpenTooltip(tapped.PowerUpId, row.Transform));
    });

    void OnPowerUpRemoved(SimulationMessages.PowerUpRemovedMessage message)
    {
        if (message.PlayerId == playerId)
            Remove(powerUp => powerUp.PowerUpId == message.RemovedPowerUp);
    }

    void Remove(Predicate<PlayerPowerUpInfo> isGone)
    {
        // The tooltip is a child of one of the rows.
        CloseTooltip();
        selectedPowerUps.RemoveAll(isGone);
        ShowPowerUps();
    }

    void OpenTooltip(string powerUpId, Transform button)
    {
        toolTip.Transform.SetParent(button, false);
        var definition = definitionDataProvider.Get<PowerUpDefinition>(powerUpId);
        var level = simulationController.CurrentFrame.State.GetPlayerEntity(playerId)!.GetPowerUpLevel(powerUpId);
        toolTipText.Content = definition.GetLocalizedDescription(level);
        toolTip.SetActive(true);
        StopRoutine(tooltipRoutine);
        backgroundClickBehaviour.OutsideBackgroundClicked -= CloseTooltip;
        backgroundClickBehaviour.OutsideBackgroundClicked += CloseTooltip;
        tooltipRoutine = StartRoutine(CloseTooltipLater());
    }

    IEnumerator CloseTooltipLater()
    {
        yield return Wait.Seconds(waitTimeForClosingTooltip);
        CloseTooltip();
    }

    void CloseTooltip()
    {
        if (tooltipRoutine is null)
            return;
        StopRoutine(tooltipRoutine);
        tooltipRoutine = null;
        backgroundClickBehaviour.OutsideBackgroundClicked -= CloseTooltip;
        toolTip.SetActive(false);
        toolTip.Transform.SetParent(Transform, false);
    }
}
