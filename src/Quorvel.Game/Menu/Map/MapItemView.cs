using System.Collections;
using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.Rewards;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Map;

/// <summary>A section of the map with its battles. After a victory, the player is paid here and walks on.</summary>
sealed class MapItemView : UiBehaviour
{
    const string SuccessEffect = "vfx_success", DustEffect = "VFX_DropDust";
    const float SecondsBeforeClaim = 0.5f, SecondsToVanish = 0.3f;

    static readonly Vector2 planMiddle = new(540, 710);

    [Authored] List<MapEncounter> mapEncounters = [];
    [Authored] MapMarker activeMapMarker = null!;
    [Authored] DefaultButton? nextChapterButton;
    [Authored] SceneObject? nextChapterLock;

    /// <summary>From the player's home to the first battle.</summary>
    [Authored] WorldMapPath? wayOutOfHome;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IPveLadderDataProvider pveLadder = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly ITutorialService tutorials = null!;
    [Inject] readonly ITutorialDataProvider tutorialStates = null!;

    MapItemConfig? config;
    Routine? claimRoutine, introRoutine;
    bool rewardsCollected, hasTutorialStarted;

    /// <summary>Converts from the coordinates of the map's plan, whose origin is the upper left corner.</summary>
    internal static Vector2 FromPlan(Vector2 place) => new(place.X - planMiddle.X, planMiddle.Y - place.Y);

    protected override void OnEnabled()
    {
        messageHub.Subscribe<UiMessages.SwitchPvEMarkerMessage>(OnSwitchMapMarker, this);
        messageHub.Subscribe<UiMessages.TravelMapMarkerMessage>(OnTravelMapMarker, this);
        messageHub.Subscribe<RewardMessages.RewardsCollectionCompleted>(_ => rewardsCollected = true, this);
        messageHub.Subscribe<UiMessages.ActiveMapChanged>(_ => UpdateClaimState(), this);
        SetUpNextChapterButton();
        UpdateClaimState();
    }

    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    public void SetData(MapItemConfig mapItemConfig)
    {
        config = mapItemConfig;
        for (int i = 0; i < mapEncounters.Count; i++)
            mapEncounters[i].SetData(config.Steps[i].Step);
        UpdateClaimState();
    }

    /// <summary>Places the player's marker at the battle just won, or at the next one.</summary>
    void UpdateClaimState()
    {
        activeMapMarker.Hide();
        if (config is null)
            return;
        for (int i = 0; i < mapEncounters.Count; i++)
        {
            var encounter = mapEncounters[i];
            if (!encounter.IsInitialized)
                continue;
            if (encounter.CanBeClaimed)
            {
                PlaceMarker(i);
                if (encounter.IsCutSceneInProgress)
                    return;
                StopRoutine(claimRoutine);
                claimRoutine = StartRoutine(ClaimStep(i));
                return;
            }

            if (config.MapId != config.MapState.ActiveMapId)
                continue;
            if (encounter.IsActiveStep)
            {
                encounter.ShowViewAndProgress();
                PlaceMarker(i);
                Focus(i);
                // Resumes if the player quit during it. With the next reward it would take the place of that battle's scene.
                tutorials.TryTutorialTrigger(TutorialKeys.PvPIntro);
                ShowMapEncounterIntroCutscene(encounter);
                StartRoutine(TryTriggerTutorialAndWaitToLoad(TutorialKeys.SecondBattleIntro));
            }
            else if (encounter is { IsFinalPveEncounter: true, IsClaimed: true })
            {
                activeMapMarker.ShowAtPosition(encounter.OutgoingPath.Start);
                Focus(i);
            }
        }
    }

    void PlaceMarker(int encounter)
    {
        var place = mapEncounters[encounter].OutgoingPath.Start;
        if (encounter == 0 && wayOutOfHome is not null && pveLadder.GetLadderProgress().LastClaimedStep is null or { RequiredResourceAmount: 0 })
            activeMapMarker.StartTravel(wayOutOfHome);
        else if (config!.MapState.HasArrived)
            StartRoutine(activeMapMarker.DropOnto(place, DustEffect));
        else
            activeMapMarker.ShowAtPosition(place);
        config!.MapState.HasArrived = false;
    }

    void Focus(int encounter) => messageHub.Publish(
        new UiMessages.PveMapChangeFocus(config!.MapState.ActiveMapId, config.Steps[encounter].ScrollTargetPivot));

    void ShowMapEncounterIntroCutscene(MapEncounter encounter)
    {
        StopRoutine(introRoutine);
        introRoutine = StartRoutine(encounter.ShowCutScene(encounter.IntroCutSceneKey));
    }

    IEnumerator ClaimStep(int index)
    {
        var encounter = mapEncounters[index];
        // Not with the reward of an earlier battle, if the player has won several: its scene couldn't play while this tutorial waits.
        if (encounter.UnlocksPvp)
            tutorials.TryTutorialTrigger(TutorialKeys.PvPIntro);
        yield return TryTriggerTutorialAndWaitToLoad(TutorialKeys.SecondBattleIntro);
        yield return Wait.Seconds(SecondsBeforeClaim);
        yield return Wait.Until(() => activeMapMarker is { IsSeen: true, IsWalking: false });
        activeMapMarker.ShowVfx(SuccessEffect);
        encounter.ShowStarWon();
        yield return activeMapMarker.ShowAnimationAndWait(Animations.UnitAnimations.Celebration);
        yield return encounter.ShowCutScene(encounter.RewardCutSceneKey);

        int difficulty = pveLadder.GetCurrentDifficulty();
        encounter.Claim();
        encounter.ShowViewAndProgress();

        rewardsCollected = false;
        if (encounter.ShowGainedRewards())
            yield return Wait.Until(() => rewardsCollected);
        if (pveLadder.GetCurrentDifficulty() > difficulty)
        {
            ui.OpenUi(UiViews.Catalogue.UnlockDifficultyUI);
            yield break;
        }

        messageHub.Publish(new UiMessages.PveMapGainsSeen());
        var next = mapEncounters.ElementAtOrDefault(index + 1);
        if (next is not null)
            Focus(index + 1);
        activeMapMarker.ShowAnimation(Animations.UnitAnimations.Walk);
        activeMapMarker.StartTravel(encounter.OutgoingPath, intoArch: encounter.IsEndOfArea);
        yield return Wait.Seconds(activeMapMarker.TravelTime);
        if (encounter.IsEndOfArea)
        {
            config!.MapState.HasArrived = true;
            activeMapMarker.ShowVfx(DustEffect);
            activeMapMarker.Hide();
            messageHub.Publish(new UiMessages.ActiveMapChanged(config.MapState.ActiveMapId + 1));
        }
        else
            activeMapMarker.ShowAnimation(Animations.UnitAnimations.Ability2);

        if (next is null)
            yield break;
        next.ShowViewAndProgress();
        ShowMapEncounterIntroCutscene(next);

        // After several victories, the rewards are claimed one by one.
        if (next.CanBeClaimed)
        {
            yield return Wait.While(() => next.IsCutSceneInProgress);
            UpdateClaimState();
        }
    }

    IEnumerator TryTriggerTutorialAndWaitToLoad(TutorialKeys key)
    {
        hasTutorialStarted = false;
        messageHub.Subscribe<TutorialMessages.TutorialStarted>(OnTutorialStarted, this);
        if (tutorials.TryTutorialTrigger(key))
        {
            // A tutorial whose start is abandoned never reports that it has started, and the reward waits for this.
            yield return Wait.Until(() => hasTutorialStarted || !tutorialStates.IsTutorialRunning(key));
            yield return Wait.EndOfFrame;
        }

        messageHub.Unsubscribe<TutorialMessages.TutorialStarted>(OnTutorialStarted, this);
        yield return null;
    }

    void OnTutorialStarted(TutorialMessages.TutorialStarted message) => hasTutorialStarted = true;

    void OnSwitchMapMarker(UiMessages.SwitchPvEMarkerMessage message)
    {
        if (message.MapId != config?.MapId)
            return;
        activeMapMarker.ShowVfx(DustEffect);
        activeMapMarker.SwitchMarker(message);
    }

    void OnTravelMapMarker(UiMessages.TravelMapMarkerMessage message)
    {
        if (message.MapId == config?.MapId && message.EncounterIndex < mapEncounters.Count)
            StartRoutine(MoveMarkerAndShowDust(mapEncounters[message.EncounterIndex].OutgoingPath));
    }

    IEnumerator MoveMarkerAndShowDust(WorldMapPath path)
    {
        activeMapMarker.StartTravel(path);
        yield return Wait.Seconds(activeMapMarker.TravelTime);
        activeMapMarker.ShowVfx(DustEffect);
        messageHub.Publish(new UiMessages.MapMarkerReachedDestination());
        yield return Wait.Seconds(SecondsToVanish);
        activeMapMarker.Hide();
    }

    /// <summary>There is no next chapter yet. Players who have finished this one get the same answer, but a message reports their request.</summary>
    void SetUpNextChapterButton()
    {
        if (nextChapterButton is null)
            return;
        bool hasFinishedNormal = pveLadder.GetCurrentDifficulty() > 0;
        nextChapterButton.SetInteractable(hasFinishedNormal, desaturateOnDisable: false);
        nextChapterLock?.SetActive(!hasFinishedNormal);
        nextChapterButton.OnDisabledButtonClicked = SayLater;
    }

    [AuthoredAction]
    public void OnNextChapterButtonClicked()
    {
        messageHub.Publish(new LadderMessages.EnterNextChapterMessage());
        SayLater();
    }

    void SayLater() => messageHub.Publish(new FloatingTextMessages.SpawnFloatingTextMessage(LocaKeys.Base.Hints.UnlockedInLaterArenas));
}
