using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Localization;

namespace Quorvel.Rewards;

/// <summary>The reward of a ladder's step: ahead, there for the taking, or taken.</summary>
public sealed class LadderStepItemView : UiBehaviour
{
    [Authored] CollectableView collectableView = null!;
    [Authored] SceneObject claimButton = null!;
    [Authored] SceneObject? aheadState;

    /// <summary>Reached, but others have to be taken first.</summary>
    [Authored] SceneObject? waitingState;

    /// <summary>Beside the lock of what was in reach once: how much it takes to climb back.</summary>
    [Authored] Text? missingAmount;

    /// <summary>Gives way to the button.</summary>
    [Authored] SceneObject? restState;
    [Authored] Text? rewardAmount;

    [Inject] readonly IMessageHubService messageHub = null!;

    string ladderId = "";

    public LadderStep Step { get; private set; } = null!;
    public LadderProgressData Progress { get; private set; } = null!;

    public bool CanBeClaimed => Progress.CanBeClaimed(Step);
    public bool IsClaimed => Progress.IsClaimed(Step);

    public void SetData(string ladder, LadderProgressData progress, LadderStep step)
    {
        (ladderId, Progress, Step) = (ladder, progress, step);
        // Only trophies are worth a hint how many are missing: tokens come by themselves.
        collectableView.Show(new() { Reward = step.Rewards[0], LadderStep = ladderId == LadderIds.Arena ? step : null });
        rewardAmount?.Content = collectableView.Look.Amount is { Length: > 0 } amount ? amount : NumberLocalization.ToStackCount(1);
        UpdateClaimState(CanBeClaimed);
    }

    /// <param name="offersClaim">Whether there is a button to take it. It may have to wait for another one.</param>
    public void UpdateClaimState(bool offersClaim)
    {
        claimButton.SetActive(offersClaim);
        restState?.SetActive(!offersClaim);
        collectableView.ShowCollected(IsClaimed);
        var missing = Step.RequiredResourceAmount - Progress.CurrentProgress;
        aheadState?.SetActive(missing > 0 && !IsClaimed);
        waitingState?.SetActive(missing <= 0 && !IsClaimed && !offersClaim);
        missingAmount?.Owner.SetActive(missing > 0 && !IsClaimed && Step.RequiredResourceAmount <= Progress.MaxProgress);
        missingAmount?.SetFormatted("{0}", missing);
    }

    public void SetLockedState(bool isLocked) => collectableView.ShowLockState(isLocked);

    [AuthoredAction]
    public void ClaimReward() =>
        messageHub.Publish(new LadderMessages.RequestLadderStepClaimMessage(ladderId, claimButton.Transform.Position));
}
