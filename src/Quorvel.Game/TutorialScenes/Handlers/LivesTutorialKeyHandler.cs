using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Never begins by itself: the first battle shows what hearts are.</summary>
sealed class LivesTutorialKeyHandler() : TutorialKeyHandler(TutorialKeys.LivesTutorial)
{
    public override bool IsTriggerEnabled() => false;
}
