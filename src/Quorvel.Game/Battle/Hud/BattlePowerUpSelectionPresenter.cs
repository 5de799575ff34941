using System.Collections;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>
/// Three reels spin and stop at the power-ups on offer. The panel's timeline controls the animation, and is paused where it
/// has to wait for the players. The spinning is only visual: the offers have already been drawn.
/// </summary>
public sealed class BattlePowerUpSelectionPresenter : UiPresenter
{
    const int PowerUpCountdownTimeInSec = 3;

    /// <summary>How often a unit can be offered and upgraded in battles with experience.</summary>
    const int MaxManaPowerUpOffers = 3;

    [Authored] TimelinePlayer playableDirector = null!;
    [Authored] PowerUpTimeLineMarkerReceiver powerUpTimeLineMarkerReceiver = null!;
    [Authored] BattlePowerUpSelectedView playerSelectedView = null!, opponentSelectedView = null!;
    [Authored] CountdownText countdownText = null!;
    [Authored] List<BattlePowerUpReelItemView> battlePowerUpReelItemViews = [];
    [Authored] List<SceneObject> hiddenObjectsForPvE = [];
    [Authored] BalancingValuesDisplayConfiguration balancingValuesConfig = null!;

    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly IconFactory iconFactory = null!;
    [Inject] readonly IGameDefinitionDataProvider gameDefinitionDataProvider = null!;
    [Inject] readonly ITutorialDataProvider tutorialDataProvider = null!;
    [Inject] readonly IAudioService audioService = null!;
    [Inject] readonly AudioAssetCatalogue audioAssetCatalogue = null!;
    [Inject] readonly IDateTimeProvider dateTimeProvider = null!;
    [Inject] readonly IBattleSimulationDataProvider battleSimulationDataProvider = null!;
    [Inject] readonly IMatchService matchService = null!;

    readonly object waitBeforeClose = Wait.Seconds(0.1f);
    readonly List<string> gameDesignPowerUps = [];
    IReadOnlyList<PlayerPowerUpInfo> finalSelectedPowerUps = [];
    bool hasBothPlayersSelectedPowerUp;

    IReadOnlySimulationFrame Frame => simulationController.CurrentFrame;

    protected override void OnOpening()
    {
        base.OnOpening();
        gameDesignPowerUps.Clear();
        gameDesignPowerUps.AddRange(gameDefinitionDataProvider.GetAll<PowerUpDefinition>().Select(powerUp => powerUp.DefinitionId));
        GetFinalPowerUpsOnReels();
        foreach (var reel in battlePowerUpReelItemViews)
            SetReelView(reel);
        hasBothPlayersSelectedPowerUp = false;
        foreach (var hidden in hiddenObjectsForPvE)
            hidden.SetActive(!battleSimulationDataProvider.IsPveBattle());

        playableDirector.Stopped += OnAnimationCompleted;
        powerUpTimeLineMarkerReceiver.SubscribeToNotification(OnMarkerNotification);
        playableDirector.Speed = 1;
        playableDirector.Play();

        messageHub.Subscribe<SimulationMessages.WavePhaseStartedMessage>(OnWavePhaseStarted, this);
        messageHub.Subscribe<SimulationMessages.WavePhaseEndedMessage>(OnWavePhaseEnded, this);
        messageHub.Subscribe<BattleMessages.MatchEndedMessage>(OnMatchEnded, this);
        messageHub.Subscribe<TutorialMessages.PowerUpSelectionChangedMessage>(_ => GetFinalPowerUpsOnReels(), this);
    }

    protected override void OnClosed()
    {
        base.OnClosed();
        messageHub.UnsubscribeAll(this);
        powerUpTimeLineMarkerReceiver.UnSubscribeToNotification(OnMarkerNotification);
        playableDirector.Stopped -= OnAnimationCompleted;
        // Rewinds the timeline for the next opening.
        playableDirector.Stop();
    }

    // ------------------------------------------------------------------ timeline

    [AuthoredAction]
    public void OnPowerUpReelPresentation() => audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Power_Up_Reel);

    [AuthoredAction]
    public void OnPlayerPowerUpSelectionPresentation() =>
        audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Power_Up_Selection_Result);

    void OnMarkerNotification(TimelineMarker marker)
    {
        switch (marker)
        {
            case PowerUpTimelineMarker { IsFinalReelMark: true } reel:
                SetFinalPowerUpOnReel(reel.ReelId);
                break;
            case PowerUpTimelineMarker reel:
                SetReelView(battlePowerUpReelItemViews[reel.ReelId]);
                break;
            case PowerUpTimelineCountdownMarker:
                StartPlayerSelectionCountdown();
                playableDirector.Speed = 0;
                break;
            case PowerUpTimelineSelectionMarker when !hasBothPlayersSelectedPowerUp:
                playableDirector.Speed = 0;
                break;
        }
    }

    void OnAnimationCompleted(TimelinePlayer player) => Close();

    // ------------------------------------------------------------------ the reels

    /// <summary>In a long battle, there may be fewer power-ups left than reels.</summary>
    void GetFinalPowerUpsOnReels()
    {
        finalSelectedPowerUps = Frame.State.GetPlayerEntity(playerProvider.GetOwnPlayerId())?.PowerUpData.RandomPowerUpsForWave ?? [];
        for (var i = 0; i < battlePowerUpReelItemViews.Count; i++)
            battlePowerUpReelItemViews[i].Owner.SetActive(i < finalSelectedPowerUps.Count);
    }

    void SetReelView(BattlePowerUpReelItemView reel)
    {
        var id = gameDesignPowerUps[Rnd.Range(0, gameDesignPowerUps.Count)];
        reel.SetView(new(id, PlayerPowerUpType.PowerUp), iconFactory.GetPowerUpIcon(id), 0, 0, null);
    }

    void SetFinalPowerUpOnReel(int reelId)
    {
        if (reelId < finalSelectedPowerUps.Count)
            ShowOffer(battlePowerUpReelItemViews[reelId], finalSelectedPowerUps[reelId]);
    }

    internal void ShowOffer(BattlePowerUpReelItemView reel, PlayerPowerUpInfo offer)
    {
        var nextLevel = Frame.State.GetPlayerEntity(playerProvider.GetOwnPlayerId())!.GetPowerUpLevel(offer.PowerUpId) + 1;
        if (offer.PowerUpType == PlayerPowerUpType.ManaPowerUp)
        {
            var unit = gameDefinitionDataProvider.Get<UnitDefinition>(offer.PowerUpId);
            reel.SetFinalView(
                offer, iconFactory.GetUnitIcon(offer.PowerUpId), nextLevel, MaxManaPowerUpOffers, GetManaPowerUpStats(unit, nextLevel),
                OnPowerUpSelected, unit.Rarity);
            return;
        }

        var definition = gameDefinitionDataProvider.Get<PowerUpDefinition>(offer.PowerUpId);
        var stats = definition.GetPowerUpLevel(nextLevel).Where(variable => !balancingValuesConfig.IsHiddenOnPowerUps(variable.Key)).Select(GetStat).ToList();
        // Power-ups without visible numbers show their description, as no card should be blank.
        if (stats.Count == 0)
            stats.Add(("", definition.GetLocalizedDescription(nextLevel)));
        reel.SetFinalView(offer, iconFactory.GetPowerUpIcon(offer.PowerUpId), nextLevel, definition.MaxLevel, stats, OnPowerUpSelected);
    }

    (string Value, string Label) GetStat(KeyValuePair<string, Fix64> variable) => (
        (variable.Value > Fix64.Zero ? "+" : "") + balancingValuesConfig.FormatValue(variable.Key, variable.Value),
        Loca.GetText($"{LocaKeys.Features.Unit.StatNames.StatNamesKey}.{variable.Key}"));

    /// <summary>A unit's modifiers begin at level 2, which is its first upgrade.</summary>
    List<(string Value, string Label)>? GetManaPowerUpStats(UnitDefinition unit, int nextLevel) =>
        unit.GetManaPowerUpModifiers(nextLevel + 1)?.DisplayData is { Value: { } value } gain
            ? [(NumberLocalization.ToAddedPercentage((double)value), Loca.GetText($"{LocaKeys.Features.Battle.PowerUps.CardDisplayStats.CardDisplayStatsKey}.{gain.Key}"))]
            : null;

    // ------------------------------------------------------------------ selection

    void StartPlayerSelectionCountdown()
    {
        countdownText.StopCountdown();
        if (!simulationController.IsAllowedToUpdate || tutorialDataProvider.IsTutorialRunning(TutorialKeys.PowerUpsTutorial))
            countdownText.Get<Text>()?.Content = Loca.GetText(LocaKeys.Features.Tutorial.PowerUps_PowerUpsPausedTimerText);
        else
            countdownText.SetEndTimeAndStartCountdown(dateTimeProvider.UtcNow.AddSeconds(PowerUpCountdownTimeInSec));
        SetReelItemViewInteraction(true);
    }

    void OnPowerUpSelected(PlayerPowerUpInfo selected)
    {
        SetReelItemViewInteraction(false);
        foreach (var reel in battlePowerUpReelItemViews)
            reel.SetViewSelectionEffect(reel.PowerUpId == selected.PowerUpId);
        matchService.SelectPowerUp(playerProvider.GetOwnPlayerId(), selected, Frame.State.GetCurrentWave(), Frame.Tick);

        if (battleSimulationDataProvider.UsesExperience())
            StartRoutine(CloseAndGoOn());
        else
            playableDirector.Speed = 1;
    }

    /// <summary>
    /// Resumes a battle that was paused for the choice. The panel closes first: the next tick may offer the power-ups
    /// of another level, and closing a panel that is still open would discard them.
    /// </summary>
    IEnumerator CloseAndGoOn()
    {
        yield return waitBeforeClose;
        Close();
        messageHub.Publish(new BattleMessages.PauseBattleMessage(IsPaused: false));
    }

    /// <summary>Resumes the battle, which was waiting for a choice that won't be made. Otherwise a retry would stay paused.</summary>
    void OnMatchEnded(BattleMessages.MatchEndedMessage message)
    {
        if (battleSimulationDataProvider.UsesExperience())
            messageHub.Publish(new BattleMessages.PauseBattleMessage(IsPaused: false));
        Close();
    }

    void SetReelItemViewInteraction(bool isInteractable)
    {
        foreach (var reel in battlePowerUpReelItemViews)
            reel.SetButtonInteraction(isInteractable);
    }

    void OnWavePhaseStarted(SimulationMessages.WavePhaseStartedMessage message)
    {
        if (message.Phase.Type != WavePhaseType.PowerUpPresentation)
            return;

        // The simulation has chosen for players who didn't.
        SetReelItemViewInteraction(false);
        countdownText.SetEndTimeAndStartCountdown(dateTimeProvider.UtcNow);
        var wave = Frame.State.GetCurrentWave();
        foreach (var player in Frame.State.Players)
        {
            var view = player.OwnerId == playerProvider.GetOwnPlayerId() ? playerSelectedView : opponentSelectedView;
            view.Owner.SetActive(player.PowerUpData.IsValid);
            if (!player.PowerUpData.IsValid)
                continue;
            var powerUpId = player.GetSelectedPowerUpId(wave);
            view.SetView(new(powerUpId, PlayerPowerUpType.PowerUp), player.GetPowerUpLevel(powerUpId));
        }

        hasBothPlayersSelectedPowerUp = true;
        playableDirector.Speed = 1;
    }

    void OnWavePhaseEnded(SimulationMessages.WavePhaseEndedMessage message)
    {
        if (message.Phase.Type == WavePhaseType.PowerUpPresentation)
            Close();
    }
}

/// <summary>The power-up that a player has selected, with its description.</summary>
public sealed class BattlePowerUpSelectedView : Component
{
    [Authored] BattlePowerUpReelItemView powerUpReelItemView = null!;
    [Authored] Text descriptionText = null!, powerUpLabel = null!;
    [Inject] readonly IGameDefinitionDataProvider gameDefinitionDataProvider = null!;
    [Inject] readonly IconFactory iconFactory = null!;

    public void SetView(PlayerPowerUpInfo info, int level)
    {
        powerUpReelItemView.SetView(info, iconFactory.GetPowerUpIcon(info.PowerUpId), 0, 0, null);
        var definition = gameDefinitionDataProvider.Get<PowerUpDefinition>(info.PowerUpId);
        powerUpLabel.Content = definition.GetLocalizedName();
        descriptionText.Content = definition.GetLocalizedDescription(level);
    }
}

/// <summary>Forwards the markers of the timeline on the same object.</summary>
public sealed class PowerUpTimeLineMarkerReceiver : Component, ITimelineReceiver
{
    event Action<TimelineMarker>? OnMarkerReceived;

    public void OnNotify(TimelinePlayer origin, TimelineMarker marker, object? context) => OnMarkerReceived?.Invoke(marker);
    public void SubscribeToNotification(Action<TimelineMarker> callback) => OnMarkerReceived += callback;
    public void UnSubscribeToNotification(Action<TimelineMarker> callback) => OnMarkerReceived -= callback;
}

/// <summary>Makes a reel show the next picture, or stop.</summary>
public sealed class PowerUpTimelineMarker : TimelineMarker
{
    [Authored] public int ReelId { get; private set; }
    [Authored] public bool IsFinalReelMark { get; private set; }
}

/// <summary>From here on, the player can choose.</summary>
public sealed class PowerUpTimelineCountdownMarker : TimelineMarker;

/// <summary>The timeline waits here until both players have chosen.</summary>
public sealed class PowerUpTimelineSelectionMarker : TimelineMarker;
