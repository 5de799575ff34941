using Quorvel.GameStates;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class TutorialIntroContextState : AGameContextState
{
    protected override string StateScenePath => "scenes/TutorialIntroContextScene";
    protected override bool ActivateStateSceneAfterLoad => true;
}
