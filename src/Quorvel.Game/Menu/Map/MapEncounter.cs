using System.Collections;
using System.Numerics;
using Quorvel.Assets;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Ladders;
using Quorvel.Rewards;
using Quorvel.SceneObjects;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Map;

/// <summary>A battle's place on the map, with its monsters and the stars won there.</summary>
sealed class MapEncounter : UiBehaviour
{
    /// <summary>Lets the star grow to 1.2 times its size before it settles.</summary>
    const float StarOvershoot = 2.6f;
    const float StarSeconds = 0.4f;

    /// <summary>One per difficulty.</summary>
    [Authored] List<SceneObject> stars = [];

    /// <summary>The beginning of this battle's file names, such as "PvELevel07".</summary>
    [Authored] string battle = "";
    [Authored] ObjectStateSelector state = null!;

    /// <summary>Shown only while this battle is the next one.</summary>
    [Authored] List<SceneObject> invitation = [];
    [Authored] List<MapMonster> enemies = [];
    [Authored] bool isBossEncounter;

    /// <summary>Leads to the next battle. The player's marker stands at its start.</summary>
    [Authored] public WorldMapPath OutgoingPath { get; private set; } = null!;
    [Authored] public bool IsEndOfArea { get; private set; }

    /// <summary>The tutorials that play when the battle is won, and when the player arrives.</summary>
    [Authored] public TutorialKeys RewardCutSceneKey { get; private set; }
    [Authored] public TutorialKeys IntroCutSceneKey { get; private set; }

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IAssetLoader assets = null!;
    [Inject] readonly ITutorialService tutorialService = null!;
    [Inject] readonly ITutorialDataProvider tutorials = null!;
    [Inject] readonly IPveLadderDataProvider pveLadder = null!;
    [Inject] readonly GainedRewardsPresentation gainedRewards = null!;
    [Inject] readonly LoadingFailureAlert failureAlert = null!;

    LadderStep? step;
    IReadOnlyList<IReward> gained = [];
    bool isLoadingConfigs;

    public bool IsInitialized => step is not null;
    public bool IsCutSceneInProgress { get; private set; }

    LadderProgressData Progress => pveLadder.GetLadderProgress();
    public bool CanBeClaimed => Progress.CanBeClaimed(step);
    public bool IsClaimed => step is not null && Progress.IsClaimed(step);

    /// <summary>Whether PvP battles are unlocked when this battle's reward has been claimed.</summary>
    public bool UnlocksPvp => step?.RequiredResourceAmount >= pveLadder.GetPvPUnlock();
    public bool IsFinalPveEncounter => step == pveLadder.GetLadderSteps()[^1];

    /// <summary>Whether this is the next battle to play.</summary>
    public bool IsActiveStep => step is not null && !IsCompleted(step) && (step.PreviousStep is not { } previous || IsCompleted(previous));

    /// <summary>Disabling stops the routines that would reset these flags: the reward would never be paid, or the button never respond again.</summary>
    protected override void OnDisabled()
    {
        base.OnDisabled();
        IsCutSceneInProgress = isLoadingConfigs = false;
    }

    bool IsCompleted(LadderStep step) => step.IsCompletedStep(Progress.CurrentProgress);

    public void SetData(LadderStep? step)
    {
        this.step = step;
        ShowViewAndProgress();
    }

    public void ShowViewAndProgress()
    {
        if (step is null)
            return;
        int difficulty = pveLadder.GetCurrentDifficulty();
        bool isCompleted = IsCompleted(step);
        for (int i = 0; i < stars.Count; i++)
        {
            stars[i].SetActive(i < difficulty || i == difficulty && isCompleted);

            // The newest star appears while the player's marker celebrates.
            stars[i].Transform.LocalScale = i == difficulty && !Progress.IsClaimed(step) ? Vector3.Zero : Vector3.One;
        }

        state.SetState((isBossEncounter, isCompleted) switch
        {
            (true, true) => "BossFinished",
            (true, false) => "Boss",
            (false, true) => "Finished",
            (false, false) => "Default",
        });
        foreach (var enemy in enemies)
            enemy.Owner.SetActive(!isCompleted);

        // It would be in the way of the player's marker, which is still walking here.
        bool isPlayerHere = IsActiveStep && (step.PreviousStep is not { } previous || Progress.IsClaimed(previous));
        foreach (var part in invitation)
            part.SetActive(isPlayerHere);
        if (IsActiveStep)
            ActivateMonsters();
    }

    public void ShowStarWon() => stars[pveLadder.GetCurrentDifficulty()].Transform.PopInScale(StarSeconds, StarOvershoot);

    void ActivateMonsters()
    {
        foreach (var enemy in enemies)
            enemy.StartAttack();
    }

    public void Claim()
    {
        messageHub.Subscribe<LadderMessages.LadderStepClaimedMessage>(message => gained = message.GainedRewards, this);
        messageHub.Publish(new LadderMessages.RequestLadderStepClaimMessage(LadderIds.Pve, Transform.Position));
        messageHub.UnsubscribeAll(this);

        // Saves the victory and its rewards now, whatever happens while the player is still looking at them.
        messageHub.Publish(new RewardMessages.RewardsCollectionCompleted());
    }

    /// <returns>Whether there is something to see. <see cref="RewardMessages.RewardsCollectionCompleted"/> then follows when the player has seen it.</returns>
    public bool ShowGainedRewards() => gainedRewards.ShowGainedRewards(step!.Rewards.FirstOrDefault(), gained, isOnMap: true);

    public IEnumerator ShowCutScene(TutorialKeys key)
    {
        // The tutorial may have started before the player scrolled away and back. One aborted by an alert counts as finished, as the reward waits for it.
        IsCutSceneInProgress = tutorialService.TryTutorialTrigger(key) || tutorials.IsTutorialRunning(key);
        while (IsCutSceneInProgress && tutorials.IsTutorialRunning(key))
            yield return null;
        IsCutSceneInProgress = false;
    }

    [AuthoredAction]
    public void StartGame()
    {
        // After the last battle of a difficulty, the map keeps showing that difficulty until the next one has been announced.
        if (!isLoadingConfigs && step?.RequiredResourceAmount > pveLadder.GetCurrentDifficultyTokenOffset())
            StartRoutine(OpenMatchConfig(step));
    }

    IEnumerator OpenMatchConfig(LadderStep step)
    {
        isLoadingConfigs = true;
        int difficulty = pveLadder.GetCurrentDifficulty();
        List<MatchConfig> configs = [];
        foreach (string file in Difficulties.GetBattleFiles(battle))
        {
            var reference = new AssetRef<MatchConfig>(file);
            yield return assets.LoadAssetReference<MatchConfig>(reference);

            // An invalid handle is no failure: the asset is shared with an earlier visit.
            if (reference.Handle is { IsValid: true, Result: null })
            {
                assets.ForceUnloadAsset(reference);
                failureAlert.Show(file);
                isLoadingConfigs = false;
                yield break;
            }

            var config = assets.GetAsset<MatchConfig>(reference);
            config.LoaderHandle = reference;
            config.PvELevel = pveLadder.GetLadderSteps().IndexOf(step);
            config.Difficulty = difficulty;
            configs.Add(config);
        }

        isLoadingConfigs = false;
        ui.Open(new MapLevelPreviewPopupData(configs, step, difficulty, IsActiveStep || CheatStates.AllMapEncountersAvailable));
    }
}
