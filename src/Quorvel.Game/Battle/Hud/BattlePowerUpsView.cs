using System.Collections;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>The power-ups that a player has picked. Each explains itself when it is tapped.</summary>
public sealed class BattlePowerUpsView : Component
{
    [Authored] SceneObject powerUpsContainer = null!;
    [Authored] BattlePowerUpReelItemView powerUpTemplate = null!;
    [Authored] OutsideAreaClickDetector backgroundClickBehaviour = null!;
    [Authored] SceneObject toolTip = null!;
    [Authored] Text toolTipText = null!;
    [Authored] float waitTimeForClosingTooltip = 5;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IGameDefinitionDataProvider definitionDataProvider = null!;
    [Inject] readonly IconFactory iconFactory = null!;
    [Inject] readonly IBattleSimulationDataProvider battleSimulationDataProvider = null!;

    readonly List<(PlayerPowerUpInfo PowerUp, BattlePowerUpReelItemView View)> selectedPowerUpIds = [];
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
        if (!battleSimulationDataProvider.IsPveBattle() && message.SelectedPowerUps.TryGetValue(playerId, out var picked))
            AddPowerUp(picked);
    }

    void AddPowerUp(PlayerPowerUpInfo powerUp)
    {
        var view = powerUpTemplate.Owner.Clone(powerUpsContainer.Transform).Get<BattlePowerUpReelItemView>()!;
        view.Owner.SetActive(true);
        view.SetButtonInteraction(true);
        view.SetFinalView(powerUp, iconFactory.GetPowerUpIcon(powerUp.PowerUpId), picked => OpenTooltip(picked.PowerUpId, view.Transform));
        selectedPowerUpIds.Add((powerUp, view));
    }

    void OnPowerUpRemoved(SimulationMessages.PowerUpRemovedMessage message)
    {
        if (message.PlayerId == playerId)
            Remove(powerUp => powerUp.PowerUpId == message.RemovedPowerUp);
    }

    void Remove(Predicate<PlayerPowerUpInfo> isGone)
    {
        // The tooltip hangs on one of them.
        CloseTooltip();
        for (var i = selectedPowerUpIds.Count - 1; i >= 0; i--)
        {
            if (!isGone(selectedPowerUpIds[i].PowerUp))
                continue;
            EngineObject.Destroy(selectedPowerUpIds[i].View.Owner);
            selectedPowerUpIds.RemoveAt(i);
        }
    }

    void OpenTooltip(string powerUpId, Transform button)
    {
        toolTip.Transform.SetParent(button, false);
        var definition = definitionDataProvider.Get<PowerUpDefinition>(powerUpId);
        toolTipText.Content = definition.GetLocalizedDescription(1);
        toolTip.SetActive(true);
        StopRoutine(tooltipRoutine);
        backgroundClickBehaviour.OutsideBackgroundClicked -= CloseTooltip;
        tooltipRoutine = StartRoutine(CloseTooltipLater());
    }

    IEnumerator CloseTooltipLater()
    {
        // The finger that has opened it is still there.
        yield return null;
        backgroundClickBehaviour.OutsideBackgroundClicked += CloseTooltip;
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
