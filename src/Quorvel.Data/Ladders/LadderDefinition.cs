namespace Quorvel.Data;

/// <summary>Steps that a player reaches by collecting a resource, in ascending order of the required amount.</summary>
public sealed class LadderDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    Dictionary<string, LadderStep> stepsById = [];

    /// <summary>The resource that counts as progress. Null until the ladder's own record has been loaded.</summary>
    public ResourceDefinition? RequiredResource { get; private set; }

    public List<LadderStep> SortedSteps { get; private set; } = [];
    public TimeSpan? Duration { get; private set; }

    /// <summary>Can be called again with the same steps and others inserted between them; all are linked again.</summary>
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

    /// <summary>The last step reached with that amount, or null.</summary>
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
