using Quorvel.Simulation;

namespace Quorvel.Tutorials;

public interface ITutorialDataProvider
{
    bool IsTutorialFinished(TutorialKeys key);
    IEnumerable<TutorialKeys> GetFinishedTutorials();
    bool IsTutorialRunning();
    bool IsTutorialRunning(TutorialKeys key);

    /// <summary>Tutorials hide parts of the interface while they run.</summary>
    bool IsUiElementVisible(string key);
}
