using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class UpdateTutorialStep : DirectTutorialStep
{
    [Inject] readonly ITutorialService tutorialService = null!;
    public override void Execute() => tutorialService.UpdateStepToContinueFrom();
}

/// <summary>Marks the tutorial as finished, whatever happens next. The remaining steps still run.</summary>
sealed class SetActiveTutorialFinishedStep : DirectTutorialStep
{
    [Inject] readonly ITutorialService tutorialService = null!;
    public override void Execute() => tutorialService.SetActiveTutorialFinished();
}

/// <summary>Names a position in the tutorial for tracking.</summary>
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
