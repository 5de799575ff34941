using System.Collections;
using Quorvel.GameStates;

namespace Quorvel.MainMenu;

sealed class MainMenuContextState : AGameContextState
{
    protected override string StateScenePath => "scenes/MainMenuContextScene";
    protected override bool ActivateStateSceneAfterLoad => true;

    // No frame without anything on it: the loading screen comes with the same step that takes the menu away.
    protected override IEnumerator BeforeContextUnload() { yield break; }
}
