using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Steps that a player climbs by gathering one resource. They come in ascending order of amount.</summary>
public sealed class LadderDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    Dictionary<string, LadderStep> stepsById = [];

    /// <summary>What moves the player up; none before the ladder's own record arrived.</summary>
    public ResourceDefinition? RequiredResource { get; private set; }

    public List<LadderStep> SortedSteps { get; private set; } = [];
    public TimeSpan? Duration { get; private set; }

    /// <summary>May get its own steps again, with others put in between: they are linked anew.</summary>
    public void Update(ResourceDefinition? requiredResource, IEnumerable<LadderStep> steps, TimeSpan? duration)
    {
        List<LadderStep> sorted = [.. steps];
        stepsById = sorted.ToDictionary(step => step.Id);
        for (var i = 1; i < sorted.Count; i++)
        {
            sorted[i].PreviousStep = sorted[i - 1];
            sorted[i - 1].NextStep = sorted[i];
        }

        RequiredResource = requiredResource;
        SortedSteps = sorted;
        Duration = duration;
    }

    public LadderStep GetStep(string stepId) => stepsById[stepId];

    /// <summary>The last step that the amount reaches, or none.</summary>
    public LadderStep? GetUnLockedStep(long progressAmount)
    {
        LadderStep? unlocked = null;
        foreach (var step in SortedSteps)
        {
            if (step.RequiredResourceAmount > progressAmount)
                break;

            unlocked = step;
        }

        return unlocked;
    }
}

public sealed class LadderStep(string id, int index, long requiredResourceAmount, List<IReward> rewards) : ISeedProvider
{
    public string Id { get; } = id;

    /// <summary>The step's place in its ladder.</summary>
    public int LadderIndex { get; set; } = index;

    /// <summary>The group in which a screen shows the step.</summary>
    public int GroupId { get; set; } = index;

    public long RequiredResourceAmount { get; } = requiredResourceAmount;
    public List<IReward> Rewards { get; } = rewards;
    public LadderStep? PreviousStep { get; set; }
    public LadderStep? NextStep { get; set; }

    public long GetRandomSeed() => PseudoRandom.GetSeedFromString(Id);

    /// <summary>Progress stands between the step before and this one; a boundary belongs to both of its neighbours.</summary>
    public bool IsCurrentStep(float progress) => PreviousStep is null
        ? progress == 0
        : PreviousStep.RequiredResourceAmount <= progress && progress <= RequiredResourceAmount;

    public bool IsLastReachedStep(float progress) =>
        IsCompletedStep(progress) && (NextStep is null || progress < NextStep.RequiredResourceAmount);

    public bool IsCompletedStep(float progress) => RequiredResourceAmount <= progress;

    public long GetLevelMinResources() => PreviousStep?.RequiredResourceAmount ?? 0;
}
