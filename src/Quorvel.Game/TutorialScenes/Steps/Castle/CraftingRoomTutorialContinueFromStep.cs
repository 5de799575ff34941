using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Crafting;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Whoever comes back while something boils is led to the pot. The popups of the lesson stay usable: nothing is locked here.</summary>
sealed class CraftingRoomTutorialContinueFromStep : ContinueFromStep<CraftingRoomSaveKey>
{
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IUiService uiService = null!;

    public override bool ExecuteDirectly => true;

    public override void Execute()
    {
        if (SaveKey != CraftingRoomSaveKey.CraftingInProgress)
            return;
        messageHubService.Publish(new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToCastleTabStateEvent));
        uiService.Open(new CraftingRoomData(CraftingRoomPresenter.Tab.Crafting));
    }
}
