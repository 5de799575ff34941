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
    /// Who comes from the campaign has the map over everything, also over the ladder.
    /// And while the menu is still on its way to the battle tab it does not listen: so it is asked until it does.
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
