using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Leaderboards;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Arenas;

/// <summary>The road of duels: arenas, what unlocks with them, and a reward every few victories.</summary>
public sealed class ArenaLadderPresenter : LadderUiPresenter
{
    /// <summary>Where on the screen the next step stands: there is more to see of what lies ahead.</summary>
    const float NextStepHeight = 0.36f;

    [Inject] readonly IArenaLadderDataProvider ladder = null!;
    [Inject] readonly GainedRewardsPresentation gainedRewards = null!;
    [Inject] readonly IUiService ui = null!;

    Routine? scroll;

    /// <summary>Rewards that the player still looks at, or that still fly.</summary>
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
        var steps = ladder.GetLadderSteps();
        var progress = ladder.GetLadderProgress();
        var reached = steps.FindLastIndex(step => step.RequiredResourceAmount <= progress.CurrentProgress);

        // The player himself stands between what he has reached and what comes next.
        List<(LadderStep? Step, ArenaUnlockViewData? Arena)> rows =
            [.. steps.Select(step => (step, ladder.IsArena(step) ? ArenaUnlockViewData.Of(ladder, step) : null))];
        rows.Insert(reached + 1, default);
        rows.Reverse();
        dynamicCulledListLayouter.Show<ArenaLadderRowView, (LadderStep? Step, ArenaUnlockViewData? Arena)>(
            rows, (row, shown) => row.Show(shown.Step, shown.Arena));

        dynamicCulledListLayouter.JumpTo(GetNextRow(), NextStepHeight);
    }

    int GetNextRow()
    {
        var steps = ladder.GetLadderSteps();
        var progress = ladder.GetLadderProgress();
        var next = progress.NextClaimableStep ?? steps[^1];
        return steps.IndexOf(next) + (next.RequiredResourceAmount > progress.CurrentProgress ? 1 : 0);
    }

    void OnRewardsSeen(RewardMessages.RewardsCollectionCompleted message)
    {
        presentations = Math.Max(0, presentations - 1);
        ClaimReachedArena();
    }

    /// <summary>Arenas open by themselves, one after the other, as soon as the player has seen what came before.</summary>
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
