using Quorvel.Simulation;

namespace Quorvel.Tutorials;

sealed class TutorialDataProvider(TutorialModel model) : ITutorialDataProvider
{
    public bool IsTutorialFinished(TutorialKeys key) => model.IsTutorialFinished(key);
    public IEnumerable<TutorialKeys> GetFinishedTutorials() => model.Finished;
    public bool IsTutorialRunning() => model.IsTutorialRunning;
    public bool IsTutorialRunning(TutorialKeys key) => model.IsTutorialRunning && model.ActiveTutorial == key;
    public bool IsUiElementVisible(string key) => !model.IsTutorialRunning || model.UiElementVisibility.GetValueOrDefault(key, true);
}
