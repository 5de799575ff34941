using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Localization;

namespace Quorvel.Rewards;

/// <summary>The reward of a ladder step, which may be locked, claimable or claimed.</summary>
public sealed class LadderStepItemView : UiBehaviour
{
    [Authored] CollectableView collectableView = null!;
    [Authored] SceneObject claimButton = null!;
    [Authored] SceneObject? aheadState;

    /// <summary>Shown if the step is reached, but earlier ones must be claimed first.</summary>
    [Authored] SceneObject? waitingState;

    /// <summary>How much of the resource is missing for a step that was reached before but is now locked again.</summary>
    [Authored] Text? missingAmount;

    /// <summary>Hidden while the claim button is shown.</summary>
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
        // Only trophies are worth a hint about the missing amount; tokens come with every win.
        collectableView.Show(new() { Reward = step.Rewards[0], LadderStep = ladderId == LadderIds.Arena ? step : null });
        rewardAmount?.Content = collectableView.Look.Amount is { Length: > 0 } amount ? amount : NumberLocalization.ToStackCount(1);
        UpdateClaimState(CanBeClaimed);
    }

    /// <param name="offersClaim">Whether to show the claim button. A claimable step may have to wait until another one is claimed.</param>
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
