using System.Collections;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

sealed class OpenArenaLadderTutorialStep : TutorialStep
{
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IUiService uiService = null!;
    [Inject] readonly IUiRegistry uiRegistry = null!;

    /// <summary>
    /// Closes the map first: players who come from the campaign have it open above the ladder. The message is repeated, because the menu ignores it
    /// while it is switching to the battle tab.
    /// </summary>
    public override IEnumerator Run()
    {
        uiService.CloseUi(UiViews.Catalogue.PveMap);
        while (!uiRegistry.IsUiOpen(UiViews.Catalogue.ArenaLadder))
        {
            messageHubService.Publish(new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToArenaLadderStateEvent));
            yield return Wait.Seconds(0.3f);
        }
    }
}
