using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Leaderboards;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Arenas;

/// <summary>The ladder of PvP battles, with arenas, unlocks and rewards.</summary>
public sealed class ArenaLadderPresenter : LadderUiPresenter
{
    /// <summary>The next step's relative position on the screen: below the centre, to show more of the steps ahead.</summary>
    const float NextStepHeight = 0.36f;

    [Inject] readonly IArenaLadderDataProvider ladder = null!;
    [Inject] readonly GainedRewardsPresentation gainedRewards = null!;
    [Inject] readonly IUiService ui = null!;

    Routine? scroll;

    /// <summary>The number of reward presentations that are still running.</summary>
    int presentations;

    protected override void OnOpening()
    {
        messageHub.Subscribe<LadderMessages.LadderStepClaimedMessage>(OnStepClaimed, this);
        messageHub.Subscribe<RewardMessages.RewardsCollectionCompleted>(OnRewardsSeen, this);
        presentations = 0;
        LoadLadderData();
    }

    protected override void OnOpened() => ClaimReachedArena();

    protected override void OnClosed() => messageHub.UnsubscribeAll(this);

    void LoadLadderData()
    {
        List<(LadderStep Step, ArenaUnlockViewData? Arena)> rows =
            [.. ladder.GetLadderSteps().Select(step => (step, ladder.IsArena(step) ? ArenaUnlockViewData.Of(ladder, step) : null))];
        rows.Reverse();
        dynamicCulledListLayouter.Show<ArenaLadderRowView, (LadderStep Step, ArenaUnlockViewData? Arena)>(
            rows, (row, shown) => row.Show(shown.Step, shown.Arena));

        dynamicCulledListLayouter.JumpTo(GetNextRow(), NextStepHeight);
    }

    int GetNextRow()
    {
        var steps = ladder.GetLadderSteps();
        return steps.IndexOf(ladder.GetLadderProgress().NextClaimableStep ?? steps[^1]);
    }

    void OnRewardsSeen(RewardMessages.RewardsCollectionCompleted message)
    {
        presentations = Math.Max(0, presentations - 1);
        ClaimReachedArena();
    }

    /// <summary>Claims arenas automatically, one at a time, after the presentation of the previous rewards.</summary>
    void ClaimReachedArena()
    {
        var progress = ladder.GetLadderProgress();
        if (presentations == 0 && progress.NextClaimableStep is { } step && ladder.IsArena(step) && progress.CanBeClaimed(step))
            messageHub.Publish(new LadderMessages.RequestLadderStepClaimMessage(LadderIds.Arena, default));
    }

    void OnStepClaimed(LadderMessages.LadderStepClaimedMessage message)
    {
        if (message.LadderDefinition != ladder.GetLadderDefinition())
            return;

        StopRoutine(scroll);
        scroll = StartRoutine(dynamicCulledListLayouter.ScrollToRoutine(GetNextRow(), NextStepHeight));
        var step = ladder.GetLadderProgress().LastClaimedStep!;
        if (ladder.IsArena(step))
        {
            presentations++;
            ui.Open(new ArenaInfoPopupData(ArenaUnlockViewData.Of(ladder, step)));
        }
        else if (gainedRewards.ShowGainedRewards(step.Rewards[0], message.GainedRewards))
        {
            presentations++;
        }
        else
        {
            ClaimReachedArena();
        }
    }

    [AuthoredAction] public void OpenLeaderboard() => ui.Open(new LeaderBoardUiData(RankingType.Trophies));
}
