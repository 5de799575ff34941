using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Shakes the camera by reporting that the player has lost the last heart, so only use it where no hearts are shown.</summary>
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
