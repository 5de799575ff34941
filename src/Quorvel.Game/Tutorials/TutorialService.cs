using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Tutorials;

sealed class TutorialService(TutorialModel model) : ITutorialService, IInitializable
{
    public bool SkipTutorial { get; set; }

    /// <summary>Until there are scenes, the game treats everybody as somebody who has seen them all.</summary>
    public void Initialize() => FinishAll();

    public void UpdateTutorialStates(Dictionary<TutorialKeys, bool> finished)
    {
        model.Initialize(finished);
        if (SkipTutorial)
            FinishAll();
    }

    void FinishAll()
    {
        foreach (var key in Enum.GetValues<TutorialKeys>())
            model.SetTutorialFinished(key, true);
    }

    public bool TryTutorialTrigger(TutorialKeys key) => false;
    public void StopTutorial(bool forceCloseAllRelevantPanels) => StopAndFinishTutorial(false, forceCloseAllRelevantPanels);
    public void StopAndFinishTutorial(bool setTutorialFinished, bool forceCloseAllRelevantPanels) { }
    public void ResetTutorial(TutorialKeys key) => SetTutorialFinished(key, false);
    public void SetTutorialFinished(TutorialKeys key, bool isFinished) => model.SetTutorialFinished(key, isFinished);
}
