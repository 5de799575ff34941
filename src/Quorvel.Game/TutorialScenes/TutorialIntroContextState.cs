using Quorvel.GameStates;

namespace Quorvel.TutorialScenes;

sealed class TutorialIntroContextState : AGameContextState
{
    protected override string StateScenePath => "scenes/TutorialIntroContextScene";
    protected override bool ActivateStateSceneAfterLoad => true;
}
