using System.Collections;
using Quorvel.GameStates;

namespace Quorvel.MainMenu;

sealed class MainMenuContextState : AGameContextState
{
    protected override string StateScenePath => "scenes/MainMenuContextScene";
    protected override bool ActivateStateSceneAfterLoad => true;

    // Doesn't wait for a frame, as nothing would be visible in it: the loading screen appears in the same step that removes the menu.
    protected override IEnumerator BeforeContextUnload() { yield break; }
}
