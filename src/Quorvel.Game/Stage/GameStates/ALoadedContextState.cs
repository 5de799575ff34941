using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.GameStates;

/// <summary>The state of a context that is ready. Closes the loading screens.</summary>
public abstract class ALoadedContextState : AStateChartState
{
    [Inject] readonly IUiService uiService = null!;

    protected override void OnEntry()
    {
        messageHubService.Publish(new UiAppLoadingMessages.DestroyAppLoadingScreen());
        uiService.CloseAllUiOnLayer(UiLayers.Loading);
    }
}
