using Quorvel.GameStates;
using Quorvel.Ui;

namespace Quorvel.Start;

sealed class InitLoadingScreenState : AActivityStateChartState
{
    protected override void OnDoActivity()
    {
        messageHubService.Publish(new UiAppLoadingMessages.InitializeAppLoadingScreen());
        Complete();
    }
}
