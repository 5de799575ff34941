using System.Collections;
using Quorvel.GameStates;
using Quorvel.Graphics;
using Quorvel.InputRestrictions;
using Quorvel.Notifications;
using Quorvel.Performance;

namespace Quorvel.Start;

sealed class InitGameState(INotificationsServiceHandler notifications, ICheckpointService checkpointService) : ALoadingStateChartState
{
    const string Operation = "init-game-state";

    protected override IEnumerator Load()
    {
        PerformanceTracker.TrackOperation(Operation);
        notifications.Initialize(pushNotificationsEnabled: true);
        CustomTouchInput.SetMultiTouchEnabled(true);
        ShadersService.Init();
        PerformanceTracker.FinishOperation(Operation);
        checkpointService.Checkpoint("GameStateInitialized");
        yield break;
    }
}
