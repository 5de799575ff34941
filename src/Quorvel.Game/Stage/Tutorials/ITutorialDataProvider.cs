using Quorvel.Simulation;

namespace Quorvel.Tutorials;

public interface ITutorialDataProvider
{
    bool IsTutorialFinished(TutorialKeys key);
    IEnumerable<TutorialKeys> GetFinishedTutorials();
    bool IsTutorialRunning();
    bool IsTutorialRunning(TutorialKeys key);

    /// <summary>False if the running tutorial hides the element.</summary>
    bool IsUiElementVisible(string key);
}
