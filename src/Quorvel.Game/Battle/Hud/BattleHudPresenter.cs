using System.Collections;
using System.Numerics;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>The HUD of a battle: the players' state, the waves, and the buttons for commands.</summary>
public sealed class BattleHudPresenter : UiPresenter
{
    [Authored] CanvasGroup inGameUiCanvasGroup = null!;
    [Authored] DefaultButton spawnUnitButton = null!;
    [Authored] Text spawnUnitButtonText = null!;
    [Authored] SceneObject deploymentDiscount = null!;
    [Authored] BattleHudHeartsView pvePlayerHearts = null!, pvpPlayerHearts = null!, enemyHearts = null!;
    [Authored] FrenzyModeView playerFrenzyMode = null!, enemyFrenzyMode = null!;
    [Authored] BattlePowerUpsView playerPowerUps = null!, enemyPowerUps = null!;
    [Authored] BattleObjectivesView objectivesView = null!;
    [Authored] WaveStartEffectView waveStartEffect = null!;
    [Authored] List<SceneObject> pveOnlyElements = [], pvpOnlyElements = [];

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IMatchService matchService = null!;
    [Inject] readonly IBattleSimulationDataProvider battleDataProvider = null!;
    [Inject] readonly ISpriteProvider spriteProvider = null!;
    [Inject] readonly IInputRestrictionDataProvider inputRestrictionDataProvider = null!;
    [Inject] readonly IUiService uiService = null!;
    [Inject] readonly IUiRegistry uiRegistry = null!;

    PlayerId ownPlayerId;
    bool waitsForAnswer;

    IReadOnlySimulationState Battle => simulationController.CurrentFrame.State;

    protected override void OnLoaded() => spawnUnitButton.OnDisabledButtonClicked = ExplainFullBoard;

    protected override void OnOpening()
    {
        base.OnOpening();
        ownPlayerId = playerProvider.GetOwnPlayerId();
        var context = battleDataProvider.GetMatchContext();
        var isPve = context.IsPvEBattle;
        if (isPve)
        {
            pvePlayerHearts.Init(ownPlayerId, isPvE: true);
            if (context.ActivateObjectives)
                EnableObjectiveHud();
        }
        else
        {
            pvpPlayerHearts.Init(ownPlayerId, isPvE: false);
            enemyHearts.Init(context.GetOpponentId(), isPvE: false);
            enemyPowerUps.Init(context.GetOpponentId());
        }

        playerPowerUps.Init(ownPlayerId);
        deploymentDiscount.SetActive(false);
        foreach (var element in pveOnlyElements)
            element.SetActive(isPve);
        foreach (var element in pvpOnlyElements)
            element.SetActive(!isPve);
        spawnUnitButtonText.SetFormatted("{0}", battleDataProvider.GetUnitSpawnManaCost(0));
        uiService.UiOpened += OnUiOpened;
        uiService.UiClosed += OnUiClosed;

        // The question whether to quit may have been opened on the loading screen.
        messageHub.Subscribe<BattleMessages.StartMatchMessage>(_ => SetWaiting(uiRegistry.IsUiOpen(UiViews.Catalogue.GenericDecisionPopup)), this);
        messageHub.Subscribe<BattleMessages.PlayerManaChangedMessage>(message => UpdateSpawnButton(message.PlayerId), this);
        messageHub.Subscribe<BattleMessages.UnitCostChangedMessage>(message => UpdateSpawnButton(message.PlayerId), this);
        messageHub.Subscribe<BattleMessages.UnitsChangedMessage>(message => UpdateSpawnButton(message.PlayerId), this);
        messageHub.Subscribe<SimulationMessages.FrenzyModeToggledMessage>(OnFrenzyModeToggled, this);
        messageHub.Subscribe<SimulationMessages.FrenzyModeKillMessage>(OnFrenzyModeKill, this);
        messageHub.Subscribe<BattleMessages.ToggleBattleUIVisibilityMessage>(OnToggleVisibility, this);
        messageHub.Subscribe<SimulationMessages.PowerUpsAppliedMessage>(OnPowerUpsApplied, this);
        messageHub.Subscribe<BattleMessages.EnableObjectivesMessage>(_ => EnableObjectiveHud(), this);
        // Power-ups end with the match in which they were chosen.
        messageHub.Subscribe<BattleMessages.RestartBattleMessage>(_ => deploymentDiscount.SetActive(false), this);
        messageHub.Subscribe<SimulationMessages.WavePhaseStartedMessage>(_ => UpdateSpawnButton(ownPlayerId), this);
        if (isPve)
            messageHub.Subscribe<SimulationMessages.WavePhaseStartedMessage>(message => StartRoutine(AnnounceWave(message)), this);
    }

    protected override void OnClosed()
    {
        messageHub.UnsubscribeAll(this);
        uiService.UiOpened -= OnUiOpened;
        uiService.UiClosed -= OnUiClosed;
        base.OnClosed();
    }

    void EnableObjectiveHud() =>
        objectivesView.Init(simulationController, spriteProvider, battleDataProvider.GetMatchContext().Objectives, ownPlayerId);

    void UpdateSpawnButton(PlayerId playerId)
    {
        if (playerId != ownPlayerId || Battle.GetPlayerEntity(ownPlayerId) is not { } player)
            return;
        var price = player.GetFinalUnitCost(battleDataProvider);
        var canPay = player.GetMana() >= price;
        spawnUnitButton.Interactable = canPay && Battle.IsPlayPhase() && battleDataProvider.HasFreeUnitPosition(Battle, ownPlayerId);
        spawnUnitButtonText.SetFormatted("{0}", price);
        spawnUnitButtonText.SetAffordable(canPay);
    }

    /// <summary>The simulation chooses the unit and its slot.</summary>
    [AuthoredAction]
    public void SpawnNextUnit()
    {
        if (inputRestrictionDataProvider.IsUnitSpawningEnabled.Contains(false))
            return;
        var deck = battleDataProvider.GetMatchContext().GetPlayer(ownPlayerId)!.Deck;
        var next = deck[Battle.GetNextUnitSpawnIndex(ownPlayerId)];
        matchService.SpawnUnit(
            ownPlayerId, next.DefinitionId, simulationController.CurrentFrame.Tick, UnitPosition.UndefinedBoardPosition, unitIndex: -1);
    }

    /// <summary>Shakes the disabled button if the board is full, and shows which units could merge.</summary>
    void ExplainFullBoard()
    {
        const float Seconds = 0.2f, Way = 8;

        if (battleDataProvider.HasFreeUnitPosition(Battle, ownPlayerId))
            return;
        var button = spawnUnitButton.Rect;
        Tween.Kill(button, complete: true);
        var middle = button.AnchoredPosition;
        Tween.Value(0f, 3 * MathF.Tau, Seconds, x => button.AnchoredPosition = middle + new Vector2(MathF.Sin(x) * Way, 0)).On(button);
        messageHub.Publish(new BattleMessages.NoRoomForUnitMessage());
    }

    [AuthoredAction]
    public void AskToSurrender()
    {
        if (!Battle.IsSimulationRunning)
            return;
        var isPve = battleDataProvider.IsPveBattle();
        SetWaiting(true);
        messageHub.Publish(ConfirmationMessages.BeforeLoss(
            Loca.GetText(LocaKeys.Features.Battle.BattleSurrenderPopup.Title),
            Loca.GetText(isPve ? LocaKeys.Features.Battle.BattleSurrenderPopup.MessagePvE : LocaKeys.Features.Battle.BattleSurrenderPopup.MessagePvP),
            keep: Loca.GetText(LocaKeys.Base.Generic.No),
            lose: Loca.GetText(LocaKeys.Base.Generic.Yes),
            onLose: () =>
            {
                SetWaiting(false);
                StartRoutine(Surrender());
            },
            onKeep: () => SetWaiting(false)));
    }

    /// <summary>Waits for the next wave if necessary, as the simulation accepts no commands between waves.</summary>
    IEnumerator Surrender()
    {
        while (!Battle.IsPlayPhase())
        {
            yield return null;
            if (!Battle.IsSimulationRunning)
                yield break;
        }

        messageHub.Publish(new BattleMessages.SurrenderMessage(simulationController.CurrentFrame.Tick, ownPlayerId));
    }

    /// <summary>Pauses the battle for the question whether to quit, which the back key opens. A battle that is already paused is resumed by whatever paused it.</summary>
    void OnUiOpened(IUiDefinition view, UiLayerDefinition layer)
    {
        if (view == UiViews.Catalogue.GenericDecisionPopup && simulationController.IsAllowedToUpdate)
            SetWaiting(true);
    }

    /// <summary>The back key closes the question without an answer.</summary>
    void OnUiClosed(IUiDefinition view, UiLayerDefinition layer)
    {
        if (view == UiViews.Catalogue.GenericDecisionPopup)
            SetWaiting(false);
    }

    /// <summary>Pauses a battle against monsters until the player has answered. A duel continues.</summary>
    void SetWaiting(bool isWaiting)
    {
        if (waitsForAnswer == isWaiting)
            return;
        waitsForAnswer = isWaiting;
        if (battleDataProvider.IsPveBattle())
            messageHub.Publish(new BattleMessages.PauseBattleMessage(isWaiting));
    }

    void OnFrenzyModeToggled(SimulationMessages.FrenzyModeToggledMessage message)
    {
        if (message.IsActive)
        {
            var kills = battleDataProvider.GetFrenzyModeRequiredKills(Battle.GetCurrentWave());
            playerFrenzyMode.SetRequiredKills(kills);
            enemyFrenzyMode.SetRequiredKills(kills);
        }

        playerFrenzyMode.ToggleFrenzyMode(message.IsActive);
        enemyFrenzyMode.ToggleFrenzyMode(message.IsActive);
    }

    void OnFrenzyModeKill(SimulationMessages.FrenzyModeKillMessage message) =>
        (message.PlayerId == ownPlayerId ? playerFrenzyMode : enemyFrenzyMode).SetKills(message.KillCount);

    void OnToggleVisibility(BattleMessages.ToggleBattleUIVisibilityMessage message)
    {
        inGameUiCanvasGroup.Alpha = message.IsVisible ? 1 : 0;
        inGameUiCanvasGroup.Interactable = message.IsVisible;
    }

    void OnPowerUpsApplied(SimulationMessages.PowerUpsAppliedMessage message)
    {
        if (!message.HasPicked(ownPlayerId, PowerUpIds.BestDeal))
            return;
        deploymentDiscount.SetActive(true);
        UpdateSpawnButton(ownPlayerId);
    }

    /// <summary>Hides the banner for one frame, so that its animation restarts.</summary>
    IEnumerator AnnounceWave(SimulationMessages.WavePhaseStartedMessage message)
    {
        waveStartEffect.HideEffect();
        if (message.Wave == 0 || message.Phase.Type is not (WavePhaseType.NormalMonster or WavePhaseType.BossMonster))
            yield break;
        yield return null;
        waveStartEffect.ShowEffect(message.Wave);
    }
}

static class PowerUpMessageExtensions
{
    public static bool HasPicked(this SimulationMessages.PowerUpsAppliedMessage message, PlayerId playerId, string powerUpId) =>
        message.SelectedPowerUps.TryGetValue(playerId, out var picked) && picked.PowerUpId == powerUpId;
}
