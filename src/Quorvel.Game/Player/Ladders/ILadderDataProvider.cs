using Quorvel.Data;

namespace Quorvel.Ladders;

/// <summary>A sequence of steps that the player reaches by collecting a resource, and claims one by one.</summary>
public interface ILadderDataProvider
{
    LadderDefinition GetLadderDefinition();

    /// <summary>The underlying object, not a copy.</summary>
    LadderProgressData GetLadderProgress();

    List<LadderStep> GetLadderSteps();
    ResourceDefinition? GetRequiredResource();

    /// <summary>Throws if the ladder has no such step.</summary>
    LadderStep GetStep(string stepId);

    bool HasUnclaimedRewards();

    /// <summary>The first step that the player has not reached yet; null at the top.</summary>
    LadderStep? GetNextReachableRewardStep();
}

public abstract class LadderDataProvider<T>(T model) : ILadderDataProvider where T : LadderModel
{
    protected T Model { get; } = model;
    protected LadderProgressData Progress => Model.LadderProgress;

    public LadderDefinition GetLadderDefinition() => Model.LadderDefinition;
    public LadderProgressData GetLadderProgress() => Progress;
    public List<LadderStep> GetLadderSteps() => Model.LadderDefinition.SortedSteps;
    public ResourceDefinition? GetRequiredResource() => Model.LadderDefinition.RequiredResource;
    public LadderStep GetStep(string stepId) => Model.LadderDefinition.GetStep(stepId);
    public long GetCurrentProgress() => Progress.CurrentProgress;
    public bool HasUnclaimedRewards() => Progress.LastClaimedStep is not null && Progress.CanBeClaimed(Progress.NextClaimableStep);

    public LadderStep? GetNextReachableRewardStep()
    {
        var step = Progress.NextClaimableStep;
        while (step is not null && step.RequiredResourceAmount <= Progress.MaxProgress)
            step = step.NextStep;
        return step;
    }
}
