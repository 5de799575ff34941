using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>The way into the game starts it itself.</summary>
sealed class IntroCutsceneKeyHandler() : TutorialKeyHandler(TutorialKeys.IntroCutscene)
{
    public override bool IsTriggerEnabled() => false;
}
