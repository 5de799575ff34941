using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Arenas;

/// <summary>What grows and stands beside the road where one stage of the castle is reached.</summary>
[AuthoredType]
public sealed class StepBackgroundSettings
{
    /// <summary>The stage's id.</summary>
    [Authored] public string State { get; private set; } = "";
    [Authored] public List<Sprite> Pictures { get; private set; } = [];
}

/// <summary>A piece of the road: an arena, a reward, or the place where the player stands.</summary>
public sealed class ArenaLadderRowView : UiBehaviour
{
    // Three rows in one: the list has only one kind.
    [Authored] ArenaInfoView arena = null!;
    [Authored] SceneObject arenaReached = null!;
    [Authored] LadderStepItemView reward = null!;
    [Authored] SceneObject player = null!;

    [Authored] SceneObject rank = null!;
    [Authored] Text rankText = null!;

    /// <summary>Of the road: once reached, and held now.</summary>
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

    // Once: rows come and go with every scroll.
    protected override void OnCreated() =>
        messageHub.Subscribe<LadderMessages.LadderStepClaimedMessage>(_ => UpdateClaimState(), this);

    protected override void OnDestroyed() => messageHub.UnsubscribeAll(this);

    /// <param name="step">None for the player's own place.</param>
    /// <param name="unlocked">What opens with the step, if it is an arena.</param>
    public void Show(LadderStep? step, ArenaUnlockViewData? unlocked)
    {
        var progress = ladder.GetLadderProgress();
        player.SetActive(step is null);
        arena.Owner.SetActive(unlocked is not null);
        reward.Owner.SetActive(step is not null && unlocked is null);
        rank.SetActive(step is not null);

        // The player's own trophies reach down to where it would stand.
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

    /// <summary>Whoever scrolls back finds the same thing there.</summary>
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
