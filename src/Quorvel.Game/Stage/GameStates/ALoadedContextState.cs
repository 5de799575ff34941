using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.GameStates;

/// <summary>The state in which a context is up and running: the loading screens go.</summary>
public abstract class ALoadedContextState : AStateChartState
{
    [Inject] readonly IUiService uiService = null!;

    protected override void OnEntry()
    {
        messageHubService.Publish(new UiAppLoadingMessages.DestroyAppLoadingScreen());
        uiService.CloseAllUiOnLayer(UiLayers.Loading);
    }
}
