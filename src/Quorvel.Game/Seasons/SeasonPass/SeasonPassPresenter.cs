using System.Collections;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.Rewards;
using Quorvel.Ticks;
using Quorvel.Ui;

namespace Quorvel.SeasonPass;

/// <summary>The season pass, with both ladders side by side.</summary>
public sealed class SeasonPassPresenter : LadderUiPresenter
{
    const float MiddleOfList = 0.5f;

    [Authored] LoadedPicture seasonBackground = null!;
    [Authored] Text seasonPassTitle = null!;
    [Authored] Text seasonIterationText = null!;
    [Authored] TimeText remainingTimeText = null!;
    [Authored] Text currentLevelText = null!;
    [Authored] ProgressBarView currentLevelProgress = null!;
    [Authored] SeasonPassMilestoneView nextMileStone = null!;
    [Authored] SceneObject buySeasonPassButton = null!;

    [Inject] readonly ISeasonPassLadderDataProvider seasonPass = null!;
    [Inject] readonly GainedRewardsPresentation gainedRewards = null!;
    [Inject] readonly ITickProvider ticks = null!;
    [Inject] readonly IUiService ui = null!;

    Routine? currentJumpToRoutine;

    /// <summary>The index of the row that offers the next level for purchase, directly below that level.</summary>
    int buyRow;
    int centeredRow;

    protected override void OnOpening()
    {
        ticks.Subscribe(UpdateRemainingTime, TriggerType.OncePerSecond);
        messageHub.Subscribe<LadderMessages.LadderStepClaimedMessage>(OnLadderClaimed, this);
        messageHub.Subscribe<LadderMessages.SeasonPassPurchasedMessage>(_ => LoadLadderData(), this);
        messageHub.Subscribe<LadderMessages.SeasonPassLevelUpdateMessage>(_ => LoadLadderData(), this);
        LoadLadderData();
    }

    protected override void OnClosed()
    {
        ticks.Unsubscribe(UpdateRemainingTime, TriggerType.OncePerSecond);
        messageHub.UnsubscribeAll(this);
    }

    void LoadLadderData()
    {
        SetupSeasonData();
        UpdateCurrentLevelView();
        ShowLevels();
        buySeasonPassButton.SetActive(!seasonPass.SeasonPassPurchased);
    }

    void SetupSeasonData()
    {
        seasonBackground.Show(seasonPass.GetSeasonSpriteKeys().Banner);
        seasonPassTitle.Content = Loca.GetText($"{LocaKeys.Features.Ladder.SeasonPass.Seasons.SeasonsKey}.{seasonPass.GetSeasonName()}");
        seasonIterationText.Content = Loca.GetText(LocaKeys.Features.Ladder.SeasonPass.SeasonIterationText, [seasonPass.GetSeasonIteration()]);
        UpdateRemainingTime(0);
    }

    void UpdateRemainingTime(float dt) => remainingTimeText.SetTime(seasonPass.GetRemainingTime());

    void UpdateCurrentLevelView()
    {
        var index = seasonPass.GetCurrentLevelIndex();
        var step = seasonPass.GetFreeLadderSteps()[index];
        var start = step.GetLevelMinResources();
        currentLevelText.Content = NumberLocalization.ToSimpleValue(Math.Max(0, index - 1));
        currentLevelProgress.UpdateView(
            Math.Min(seasonPass.GetFreeLadderProgress().CurrentProgress, step.RequiredResourceAmount) - start, 0, step.RequiredResourceAmount - start,
            ResourceIds.SeasonPassTokens, "", showMaxAmount: true);
    }

    void ShowLevels()
    {
        var free = seasonPass.GetFreeLadderSteps();
        var tokens = seasonPass.GetFreeLadderProgress().CurrentProgress;
        buyRow = free.FindLastIndex(step => step.RequiredResourceAmount <= tokens) + 1;

        List<int> rows = [.. Enumerable.Range(0, free.Count)];
        if (buyRow < free.Count)
            rows.Insert(buyRow, SeasonPassRowView.BuysLevel);
        rows.Reverse();
        dynamicCulledListLayouter.Show<SeasonPassRowView, int>(rows, (row, index) => row.Show(index));
        dynamicCulledListLayouter.JumpTo(RowOf(GetNextStepOfInterest()), MiddleOfList);
        centeredRow = -1;
        UpdateToCurrentCenteredElement();
    }

    int RowOf(int levelIndex) => levelIndex < buyRow ? levelIndex : Math.Min(levelIndex + 1, dynamicCulledListLayouter.Count - 1);

    /// <summary>For the row that offers a level, returns the level below it.</summary>
    int LevelOf(int row) => row < buyRow ? row : row - 1;

    /// <summary>The first claimable level or, if there is none, the current one.</summary>
    int GetNextStepOfInterest()
    {
        var free = seasonPass.GetFreeLadderSteps();
        var premium = seasonPass.GetPremiumLadderSteps();
        for (var i = 0; i < free.Count; i++)
        {
            if (seasonPass.GetFreeLadderProgress().CanBeClaimed(free[i])
                || (seasonPass.SeasonPassPurchased && seasonPass.GetPremiumLadderProgress().CanBeClaimed(premium[i])))
                return i;
        }

        return seasonPass.GetCurrentLevelIndex();
    }

    void OnLadderClaimed(LadderMessages.LadderStepClaimedMessage message)
    {
        var progress = message.LadderDefinition.DefinitionId switch
        {
            LadderIds.SeasonPassFree => seasonPass.GetFreeLadderProgress(),
            LadderIds.SeasonPassPremium => seasonPass.GetPremiumLadderProgress(),
            _ => null,
        };
        if (progress is null)
            return;
        gainedRewards.ShowGainedRewards(progress.LastClaimedStep!.Rewards[0], message.GainedRewards);
        ScrollToStepIndex(GetNextStepOfInterest());
    }

    // ------------------------------------------------------------------ scrolling

    void ScrollToStepIndex(int levelIndex)
    {
        StopRoutine(currentJumpToRoutine);
        currentJumpToRoutine = StartRoutine(ScrollToTarget());

        IEnumerator ScrollToTarget()
        {
            while (TouchInput.Instance.Fingers.Count > 0)
                yield return null;
            yield return dynamicCulledListLayouter.ScrollToRoutine(RowOf(levelIndex), MiddleOfList);
        }
    }

    protected override void OnUpdate(float dt) => UpdateToCurrentCenteredElement();

    void UpdateToCurrentCenteredElement()
    {
        var center = (dynamicCulledListLayouter.FirstVisibleListIndex + dynamicCulledListLayouter.LastVisibleListIndex) / 2;
        if (center == centeredRow)
            return;
        centeredRow = center;
        nextMileStone.SetActiveMilestone(
            seasonPass.SeasonPassPurchased ? seasonPass.GetPremiumLadderSteps() : seasonPass.GetFreeLadderSteps(), LevelOf(center) + 1);
    }

    [AuthoredAction] public void ScrollToNextMilestone() => ScrollToStepIndex(nextMileStone.MilestoneIndex);

    // ------------------------------------------------------------------ buttons

    [AuthoredAction] public void OpenOffer() => ui.OpenUi(UiViews.Catalogue.SeasonPassBuyPopUp);
}

/// <summary>Shows the next milestone's reward. Tapping it scrolls there.</summary>
public sealed class SeasonPassMilestoneView : Component
{
    [Authored] Image icon = null!;
    [Authored] Text label = null!;

    [Inject] readonly CollectableLooks looks = null!;

    public int MilestoneIndex { get; private set; }

    public void SetActiveMilestone(List<LadderStep> steps, int from)
    {
        // Skip the last step, which marks the end of the list.
        MilestoneIndex = steps.FindIndex(Math.Min(from, steps.Count), step => step.NextStep is not null && IsMilestoneLadderStep(step));
        Owner.SetActive(MilestoneIndex >= 0);
        if (MilestoneIndex < 0)
            return;
        var look = looks.Of(steps[MilestoneIndex].Rewards.First(reward => reward is not UnlockMilestoneReward));
        icon.Sprite = look.Icon;
        label.Content = Loca.GetText(LocaKeys.Features.Ladder.SeasonPass.NextMilestone, [NumberLocalization.ToLevelText(MilestoneIndex - 1), look.Title]);
    }

    static bool IsMilestoneLadderStep(LadderStep step) => step.Rewards.Count > 1 && step.Rewards.Exists(reward => reward is UnlockMilestoneReward);
}
