using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>By default, a tutorial can start whenever it is requested, and starts at its first step.</summary>
abstract class TutorialKeyHandler(TutorialKeys key) : ITutorialKeyHandler
{
    public TutorialKeys GetTutorialKey() => key;
    public virtual bool IsTriggerEnabled() => true;
    public virtual int DetermineTutorialStepToContinueFrom(IReadOnlyList<TutorialStep> steps) => 0;

    /// <summary>The scene is named after the key.</summary>
    public string GetTutorialConfigScenePath() => PathOf(key);

    public static string PathOf(TutorialKeys key) => $"tutorials/{key}";

    /// <summary>The index of the resume point with this key, or 0.</summary>
    protected static int FindResumePoint<T>(IReadOnlyList<TutorialStep> steps, T saveKey) where T : struct, Enum
    {
        for (int i = 0; i < steps.Count; i++)
            if (steps[i] is ContinueFromStep<T> point && EqualityComparer<T>.Default.Equals(point.SaveKey, saveKey))
                return i;
        return 0;
    }
}

/// <summary>For tutorials with resume points that can become impossible. Each can have its own check.</summary>
abstract class BreakableTutorialKeyHandler<TContinueFromStep, TSaveKeys>(TutorialKeys key) : TutorialKeyHandler(key), IBreakableTutorialKeyHandler
    where TContinueFromStep : ContinueFromStep<TSaveKeys>
    where TSaveKeys : struct, Enum
{
    protected Dictionary<TSaveKeys, Func<bool>> ContinueStepValidationMapping { get; } = [];

    protected abstract void SetupValidationMapping();

    public bool IsSolvable(IReadOnlyList<TutorialStep> steps, int startIndex)
    {
        if (ContinueStepValidationMapping.Count == 0)
            SetupValidationMapping();
        return steps[startIndex] is TContinueFromStep point
            && (!ContinueStepValidationMapping.TryGetValue(point.SaveKey, out var isPossible) || isPossible());
    }
}
