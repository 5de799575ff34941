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
/// Three reels spin and stop at the power-ups that the battle offers. The panel's timeline leads through the show; it is held where it has
/// to wait for the players. The spinning is for the eye only: what is offered has long been drawn.
/// </summary>
public sealed class BattlePowerUpSelectionPresenter : UiPresenter
{
    const int PowerUpCountdownTimeInSec = 3;

    /// <summary>Offers in battles with experience raise a unit as often.</summary>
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
        // The next show begins at its beginning.
        playableDirector.Stop();
    }

    // ------------------------------------------------------------------ what the timeline says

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

    /// <summary>In a long battle less is left to choose from than there are reels.</summary>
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
        // What no number tells is told in words: nobody picks a card that says nothing.
        if (stats.Count == 0)
            stats.Add(("", definition.GetLocalizedDescription(nextLevel)));
        reel.SetFinalView(offer, iconFactory.GetPowerUpIcon(offer.PowerUpId), nextLevel, definition.MaxLevel, stats, OnPowerUpSelected);
    }

    (string Value, string Label) GetStat(KeyValuePair<string, Fix64> variable) => (
        (variable.Value > Fix64.Zero ? "+" : "") + balancingValuesConfig.FormatValue(variable.Key, variable.Value),
        Loca.GetText($"{LocaKeys.Features.Unit.StatNames.StatNamesKey}.{variable.Key}"));

    /// <summary>Level 1 of a unit has no gain yet.</summary>
    List<(string Value, string Label)>? GetManaPowerUpStats(UnitDefinition unit, int nextLevel) =>
        unit.GetManaPowerUpModifiers(nextLevel + 1)?.DisplayData is { Value: { } value } gain
            ? [(NumberLocalization.ToAddedPercentage((double)value), Loca.GetText($"{LocaKeys.Features.Battle.PowerUps.CardDisplayStats.CardDisplayStatsKey}.{gain.Key}"))]
            : null;

    // ------------------------------------------------------------------ the choice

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
    /// Whoever plays alone had the battle wait for him. It goes on when the panel is away, not before: its next tick may offer the
    /// power-ups of another level, and a panel that is still open would take them along when it closes.
    /// </summary>
    IEnumerator CloseAndGoOn()
    {
        yield return waitBeforeClose;
        Close();
        messageHub.Publish(new BattleMessages.PauseBattleMessage(IsPaused: false));
    }

    /// <summary>The battle waited for a choice that nobody will make now; a second try would wait for ever.</summary>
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

        // The battle has chosen for whoever did not.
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

/// <summary>What a player has picked, with what it does.</summary>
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

/// <summary>Hands on what the timeline on its object passes.</summary>
public sealed class PowerUpTimeLineMarkerReceiver : Component, ITimelineReceiver
{
    event Action<TimelineMarker>? OnMarkerReceived;

    public void OnNotify(TimelinePlayer origin, TimelineMarker marker, object? context) => OnMarkerReceived?.Invoke(marker);
    public void SubscribeToNotification(Action<TimelineMarker> callback) => OnMarkerReceived += callback;
    public void UnSubscribeToNotification(Action<TimelineMarker> callback) => OnMarkerReceived -= callback;
}

/// <summary>A reel shows the next picture, or stops.</summary>
public sealed class PowerUpTimelineMarker : TimelineMarker
{
    [Authored] public int ReelId { get; private set; }
    [Authored] public bool IsFinalReelMark { get; private set; }
}

/// <summary>From here on the player may choose.</summary>
public sealed class PowerUpTimelineCountdownMarker : TimelineMarker;

/// <summary>Both players must have chosen before it goes on.</summary>
public sealed class PowerUpTimelineSelectionMarker : TimelineMarker;
