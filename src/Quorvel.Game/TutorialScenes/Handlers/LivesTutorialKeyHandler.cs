using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Never triggered, because the first battle explains the hearts.</summary>
sealed class LivesTutorialKeyHandler() : TutorialKeyHandler(TutorialKeys.LivesTutorial)
{
    public override bool IsTriggerEnabled() => false;
}
