using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.GameStates;

/// <summary>A state that loads views and opens them.</summary>
public abstract class UiStateChartState : AAssetLoadingGameState
{
    [Inject] protected readonly IUiService uiService = null!;

    /// <summary>Opens a view and blocks all input until it is loaded.</summary>
    protected void OpenUiWithInteractionBlocker(IUiDefinition view, UiLayerDefinition layer, IUiData? data = null) =>
        CoroutineService.StartCoroutine(OpenUiAsyncWithInteractionBlocker(view, layer, data));

    /// <inheritdoc cref="OpenUiWithInteractionBlocker"/>
    protected IEnumerator OpenUiAsyncWithInteractionBlocker(IUiDefinition view, UiLayerDefinition layer, IUiData? data = null)
    {
        MessageHubService.Publish(new ShowInteractionBlockerMessage(Show: true));
        yield return uiService.OpenUiAsync(view, layer, data);
        MessageHubService.Publish(new ShowInteractionBlockerMessage(Show: false));
    }
}
