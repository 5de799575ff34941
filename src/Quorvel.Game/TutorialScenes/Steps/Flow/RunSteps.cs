using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class UpdateTutorialStep : DirectTutorialStep
{
    [Inject] readonly ITutorialService tutorialService = null!;
    public override void Execute() => tutorialService.UpdateStepToContinueFrom();
}

/// <summary>From here on the lesson counts, whatever happens next; the rest still runs.</summary>
sealed class SetActiveTutorialFinishedStep : DirectTutorialStep
{
    [Inject] readonly ITutorialService tutorialService = null!;
    public override void Execute() => tutorialService.SetActiveTutorialFinished();
}

/// <summary>Gives a place in the tutorial a name for whoever watches.</summary>
sealed class TutorialFunnelTrackingStep : DirectTutorialStep
{
    [Authored] readonly int funnelStepId;
    [Authored] readonly string tutorialStepName = "";

    public int FunnelStepId => funnelStepId;
    public string TrackingStepName => tutorialStepName;
    public override void Execute() { }
}

sealed class TutorialTrackingIntroSkippedStep : DirectTutorialStep
{
    public override void Execute() { }
}
