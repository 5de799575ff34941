using System.Collections;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Its object is switched on when the intro has been seen, or skipped; a quick finger is there before the intro has begun.</summary>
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
