using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Arenas;

/// <summary>The background pictures of the ladder for one stage of the castle.</summary>
[AuthoredType]
public sealed class StepBackgroundSettings
{
    /// <summary>The stage's ID.</summary>
    [Authored] public string State { get; private set; } = "";
    [Authored] public List<Sprite> Pictures { get; private set; } = [];
}

/// <summary>A row of the ladder: an arena, a reward or the player's position.</summary>
public sealed class ArenaLadderRowView : UiBehaviour
{
    // All three views in one row, because the list supports a single row type.
    [Authored] ArenaInfoView arena = null!;
    [Authored] SceneObject arenaReached = null!;
    [Authored] LadderStepItemView reward = null!;
    [Authored] SceneObject player = null!;

    [Authored] SceneObject rank = null!;
    [Authored] Text rankText = null!;

    /// <summary>The parts of the path that were ever reached, and those that are reached now.</summary>
    [Authored] SceneObject everReached = null!;
    [Authored] SceneObject reached = null!;
    [Authored] SceneObject rankReached = null!;

    [Authored] List<StepBackgroundSettings> backgroundSettings = [];
    [Authored] Image background = null!;

    [Authored] Image portrait = null!;
    [Authored] Text trophies = null!;
    [Authored] TrophyGateTooltipView trophyGateTooltip = null!;

    [Inject] readonly IArenaLadderDataProvider ladder = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IPlayersDataProvider players = null!;
    [Inject] readonly IconFactory icons = null!;

    // Subscribe only once: scrolling constantly enables and disables rows.
    protected override void OnCreated() =>
        messageHub.Subscribe<LadderMessages.LadderStepClaimedMessage>(_ => UpdateClaimState(), this);

    protected override void OnDestroyed() => messageHub.UnsubscribeAll(this);

    /// <param name="step">null for the player's position.</param>
    /// <param name="unlocked">The arena's unlocks, or null for any other step.</param>
    public void Show(LadderStep? step, ArenaUnlockViewData? unlocked)
    {
        var progress = ladder.GetLadderProgress();
        player.SetActive(step is null);
        arena.Owner.SetActive(unlocked is not null);
        reward.Owner.SetActive(step is not null && unlocked is null);
        rank.SetActive(step is not null);

        // Hide the last reached step's background, which the row with the player's trophies would overlap.
        background.Owner.SetActive(step is not null && !step.IsLastReachedStep(progress.CurrentProgress));
        if (step is null)
        {
            reached.SetActive(false);
            everReached.SetActive(progress.MaxProgress > progress.CurrentProgress);
            portrait.Sprite = icons.GetPlayerPortrait(players.GetOwnPlayer().PortraitId);
            trophies.SetFormatted("{0}", progress.CurrentProgress);
            trophyGateTooltip.SetData(progress.CurrentProgress, ladder.GetNextArenaTargetRank());
            return;
        }

        ShowBackground(step);
        rankText.SetFormatted("{0}", step.RequiredResourceAmount);
        reached.SetActive(step.RequiredResourceAmount <= progress.CurrentProgress);
        everReached.SetActive(step.RequiredResourceAmount <= progress.MaxProgress);
        rankReached.SetActive(step.RequiredResourceAmount <= progress.MaxProgress);
        arenaReached.SetActive(step.RequiredResourceAmount <= progress.MaxProgress);
        if (unlocked is not null)
            arena.SetData(unlocked);
        else
            reward.SetData(LadderIds.Arena, progress, step);
    }

    /// <summary>Chosen by the step's index, so that a row looks the same after scrolling back.</summary>
    void ShowBackground(LadderStep step)
    {
        var stage = ladder.GetKitchenStageId(step.RequiredResourceAmount);
        foreach (var settings in backgroundSettings)
        {
            if (settings.State == stage)
                background.Sprite = settings.Pictures[step.LadderIndex % settings.Pictures.Count];
        }
    }

    void UpdateClaimState()
    {
        if (reward.Owner.ActiveSelf)
            reward.UpdateClaimState(reward.CanBeClaimed);
    }
}
