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

/// <summary>A row of the ladder: an arena or a reward, and the road beside it.</summary>
public sealed class ArenaLadderRowView : UiBehaviour
{
    // Both views in one row, because the list supports a single row type.
    [Authored] ArenaInfoView arena = null!;
    [Authored] SceneObject arenaReached = null!;
    [Authored] LadderStepItemView reward = null!;
    [Authored] ArenaLadderRoadView road = null!;

    [Authored] List<StepBackgroundSettings> backgroundSettings = [];
    [Authored] Image background = null!;

    [Inject] readonly IArenaLadderDataProvider ladder = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    // Subscribe only once: scrolling constantly enables and disables rows.
    protected override void OnCreated() =>
        messageHub.Subscribe<LadderMessages.LadderStepClaimedMessage>(_ => UpdateClaimState(), this);

    protected override void OnDestroyed() => messageHub.UnsubscribeAll(this);

    /// <param name="unlocked">The arena's unlocks, or null for any other step.</param>
    public void Show(LadderStep step, ArenaUnlockViewData? unlocked)
    {
        var progress = ladder.GetLadderProgress();
        arena.Owner.SetActive(unlocked is not null);
        arenaReached.SetActive(step.RequiredResourceAmount <= progress.MaxProgress);
        reward.Owner.SetActive(unlocked is null);
        if (unlocked is not null)
            arena.SetData(unlocked);
        else
            reward.SetData(LadderIds.Arena, progress, step);

        road.Show(step);

        // Hide the last reached step's background, which the player's portrait would overlap.
        background.Owner.SetActive(!step.IsLastReachedStep(progress.CurrentProgress));
        ShowBackground(step);
    }

    /// <summary>Keeps the player's portrait in front: it can extend into the next row, and rows that scroll in are drawn over the others.</summary>
    protected override void OnLateUpdate(float dt)
    {
        if (road.ShowsPlayer && Transform.SiblingIndex < Transform.Parent!.ChildCount - 1)
            Transform.SetAsLast();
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
