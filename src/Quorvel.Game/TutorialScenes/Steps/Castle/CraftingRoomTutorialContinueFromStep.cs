using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Crafting;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Opens the crafting room for players who resume while a spell is being crafted. Input isn't locked here, so the tutorial's popups stay usable.</summary>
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
