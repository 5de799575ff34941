using Quorvel.GameStates;

namespace Quorvel.MainMenu;

sealed class MainMenuContextState : AGameContextState
{
    protected override string StateScenePath => "scenes/MainMenuContextScene";
    protected override bool ActivateStateSceneAfterLoad => true;
}
