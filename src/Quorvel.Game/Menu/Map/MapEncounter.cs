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

/// <summary>The place of one battle: who waits there, and what the player has won there already.</summary>
sealed class MapEncounter : UiBehaviour
{
    /// <summary>So it swells to 1.2 before it settles.</summary>
    const float StarOvershoot = 2.6f;
    const float StarSeconds = 0.4f;

    /// <summary>One for each difficulty.</summary>
    [Authored] List<SceneObject> stars = [];

    /// <summary>As the files of this battle begin: "PvELevel07".</summary>
    [Authored] string battle = "";
    [Authored] ObjectStateSelector state = null!;

    /// <summary>Seen only while this battle is the next one.</summary>
    [Authored] List<SceneObject> invitation = [];
    [Authored] List<MapMonster> enemies = [];
    [Authored] bool isBossEncounter;

    /// <summary>To the next battle. The player stands at its first point.</summary>
    [Authored] public WorldMapPath OutgoingPath { get; private set; } = null!;
    [Authored] public bool IsEndOfArea { get; private set; }

    /// <summary>The tutorials that tell what happens when the battle is won, and when the player comes here.</summary>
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
    public bool IsFinalPveEncounter => step == pveLadder.GetLadderSteps()[^1];

    /// <summary>The next battle to play.</summary>
    public bool IsActiveStep => step is not null && !IsCompleted(step) && (step.PreviousStep is not { } previous || IsCompleted(previous));

    /// <summary>With the piece of land goes whoever waited for the end: the battle would never be paid, or its button never answer again.</summary>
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

            // The newest lands while the player cheers.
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

        // While he is still on his way, it would stand in it.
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

        // The battle and what it brought are kept from here on, whatever happens while the player still looks at it.
        messageHub.Publish(new RewardMessages.RewardsCollectionCompleted());
    }

    /// <returns>Whether there is something to see, and the player will say when he has.</returns>
    public bool ShowGainedRewards() => gainedRewards.ShowGainedRewards(step!.Rewards.FirstOrDefault(), gained, revealsUnitsAlone: true);

    public IEnumerator ShowCutScene(TutorialKeys key)
    {
        // It may have begun before the player has scrolled away and back. One that an alert has ended counts as over: the battle that
        // waits for it is to be paid.
        IsCutSceneInProgress = tutorialService.TryTutorialTrigger(key) || tutorials.IsTutorialRunning(key);
        while (IsCutSceneInProgress && tutorials.IsTutorialRunning(key))
            yield return null;
        IsCutSceneInProgress = false;
    }

    [AuthoredAction]
    public void StartGame()
    {
        // With the last battle of a difficulty paid, the land still shows the old one until the player has heard of the new.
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

            // Without a load of its own it shares that of an earlier visit.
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
