using Quorvel.Data;

namespace Quorvel.Ladders;

/// <summary>How far the player has come on one ladder.</summary>
public sealed class LadderProgressData
{
    /// <summary>What the player holds of the ladder's resource.</summary>
    public long CurrentProgress { get; set; }

    /// <summary>The most he ever held.</summary>
    public long MaxProgress { get; set; }

    /// <summary>Steps are claimed one by one.</summary>
    public LadderStep? LastClaimedStep { get; set; }

    public LadderStep? NextClaimableStep => LastClaimedStep?.NextStep;

    public bool CanBeClaimed(LadderStep? step)
    {
        if (step is null)
            return false;
        return LastClaimedStep is null
            ? step.RequiredResourceAmount == 0
            : step.Id == NextClaimableStep?.Id && CurrentProgress >= step.RequiredResourceAmount;
    }

    public bool IsClaimed(LadderStep step) =>
        LastClaimedStep is not null && step.RequiredResourceAmount <= LastClaimedStep.RequiredResourceAmount;
}
