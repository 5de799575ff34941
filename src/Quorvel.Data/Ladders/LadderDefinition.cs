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
