using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Defines when a tutorial can start, and at which step. Each tutorial has a handler.</summary>
public interface ITutorialKeyHandler
{
    TutorialKeys GetTutorialKey();

    /// <summary>Whether the conditions for starting the tutorial are met.</summary>
    bool IsTriggerEnabled();

    /// <summary>The index of the first step of this run.</summary>
    int DetermineTutorialStepToContinueFrom(IReadOnlyList<TutorialStep> steps);

    /// <summary>The path of the scene that contains the tutorial's steps.</summary>
    string GetTutorialConfigScenePath();
}

/// <summary>For tutorials that can become impossible to complete.</summary>
public interface IBreakableTutorialKeyHandler : ITutorialKeyHandler
{
    bool IsSolvable(IReadOnlyList<TutorialStep> steps, int startIndex);
}
