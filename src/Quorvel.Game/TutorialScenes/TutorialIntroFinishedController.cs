using System.Collections;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>
/// Ends the intro when its object is activated, which happens at the end and when skipping. Players can skip before the tutorial has started, so this
/// waits for it.
/// </summary>
sealed class TutorialIntroFinishedController : Component
{
    [Inject] readonly ITutorialService tutorialService = null!;
    [Inject] readonly ITutorialDataProvider tutorials = null!;

    protected override void OnEnabled() => StartRoutine(Finish());

    IEnumerator Finish()
    {
        yield return Wait.Until(() => tutorials.IsTutorialRunning(TutorialKeys.IntroCutscene));
        tutorialService.StopAndFinishTutorial(setTutorialFinished: true, forceCloseAllRelevantPanels: false);
    }
}
