using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Changes the kitchen's stage. The change only outlives the tutorial if it is saved.</summary>
sealed class SwitchCastleStageStep : DirectTutorialStep
{
    [Authored] readonly string kitchenStage = "";
    [Authored] readonly bool saveStageChangeToServer;
    [Inject] readonly IPlayerService playerService = null!;
    [Inject] readonly IPlayersDataProvider players = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override void Execute()
    {
        if (saveStageChangeToServer)
        {
            playerService.ChangeKitchenStage(kitchenStage);
            return;
        }
        players.GetOwnPlayer().KitchenStageId = kitchenStage;
        messageHubService.Publish(new PlayerMessages.ChangeKitchenStage(kitchenStage));
    }
}
