using Quorvel.Data;

namespace Quorvel.Ladders;

/// <summary>The player's progress on a ladder.</summary>
public sealed class LadderProgressData
{
    /// <summary>The player's current amount of the ladder's resource.</summary>
    public long CurrentProgress { get; set; }

    /// <summary>The highest amount the player ever had.</summary>
    public long MaxProgress { get; set; }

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
