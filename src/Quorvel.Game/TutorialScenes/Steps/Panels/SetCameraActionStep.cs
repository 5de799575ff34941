using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Only where nobody shows hearts: to shake the camera it says that the player has lost his last one.</summary>
sealed class SetCameraActionStep : DirectTutorialStep
{
    public enum CameraActions
    {
        ScreenShake,
    }

    [Authored] readonly CameraActions action;
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;

    public override void Execute()
    {
        if (action == CameraActions.ScreenShake)
            messageHubService.Publish(new BattleMessages.PlayerHealthChangedMessage(playerProvider.GetOwnPlayerId(), NewHealth: 0, OldHealth: 1));
    }
}
