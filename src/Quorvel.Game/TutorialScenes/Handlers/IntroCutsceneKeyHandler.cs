using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Never triggered: <see cref="TutorialIntroContextState"/> starts it directly.</summary>
sealed class IntroCutsceneKeyHandler() : TutorialKeyHandler(TutorialKeys.IntroCutscene)
{
    public override bool IsTriggerEnabled() => false;
}
