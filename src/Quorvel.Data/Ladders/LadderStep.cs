using Quorvel.Core;

namespace Quorvel.Data;

public sealed class LadderStep(string id, int index, long requiredResourceAmount, List<IReward> rewards) : ISeedProvider
{
    public string Id { get; } = id;

    /// <summary>The step's index in its ladder.</summary>
    public int LadderIndex { get; set; } = index;

    /// <summary>The group in which a screen shows the step.</summary>
    public int GroupId { get; set; } = index;

    public long RequiredResourceAmount { get; } = requiredResourceAmount;
    public List<IReward> Rewards { get; } = rewards;
    public LadderStep? PreviousStep { get; set; }
    public LadderStep? NextStep { get; set; }

    public long GetRandomSeed() => PseudoRandom.GetSeedFromString(Id);

    /// <summary>Whether the progress is between the previous step and this one. A boundary belongs to both neighbours.</summary>
    public bool IsCurrentStep(float progress) => PreviousStep is null
        ? progress == 0
        : PreviousStep.RequiredResourceAmount <= progress && progress <= RequiredResourceAmount;

    public bool IsLastReachedStep(float progress) =>
        IsCompletedStep(progress) && (NextStep is null || progress < NextStep.RequiredResourceAmount);

    public bool IsCompletedStep(float progress) => RequiredResourceAmount <= progress;

    public long GetLevelMinResources() => PreviousStep?.RequiredResourceAmount ?? 0;
}
