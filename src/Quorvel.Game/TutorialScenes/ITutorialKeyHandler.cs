using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>What is special about one tutorial. Each has one.</summary>
public interface ITutorialKeyHandler
{
    TutorialKeys GetTutorialKey();

    /// <summary>Whether its time has come.</summary>
    bool IsTriggerEnabled();

    /// <summary>Where this run begins.</summary>
    int DetermineTutorialStepToContinueFrom(IReadOnlyList<TutorialStep> steps);

    /// <summary>The scene that holds its steps.</summary>
    string GetTutorialConfigScenePath();
}

/// <summary>A tutorial that can become impossible.</summary>
public interface IBreakableTutorialKeyHandler : ITutorialKeyHandler
{
    bool IsSolvable(IReadOnlyList<TutorialStep> steps, int startIndex);
}
