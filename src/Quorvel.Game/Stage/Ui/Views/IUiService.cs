using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>
/// Opens and closes views, each on a layer. A view is loaded on first use and stays in memory, inactive while closed, until it is unloaded. To
/// wait for a view, yield the returned routines or run them with the coroutine service.
/// </summary>
public interface IUiService
{
    event Action<IUiDefinition, UiLayerDefinition>? UiLoadingStarted;
    event Action<IUiDefinition, UiLayerDefinition>? UiLoaded;

    /// <summary>Raised at the start of each opening, before the view is visible.</summary>
    event Action<IUiDefinition, UiLayerDefinition>? UiOpened;

    /// <summary>Raised when the view is no longer visible.</summary>
    event Action<IUiDefinition, UiLayerDefinition>? UiClosed;

    IEnumerator PreloadUi(IUiDefinition definition, UiLayerDefinition layer);

    /// <summary>Completes when the view is loaded and has started to open. If the view is already being loaded, it completes immediately.</summary>
    IEnumerator OpenUiAsync(IUiDefinition definition, UiLayerDefinition layer, IUiData? data = null);

    /// <summary>Opens the views in order, each when the previous one is loaded.</summary>
    IEnumerator OpenUiListAsync(IReadOnlyList<IUiDefinition> definitions, UiLayerDefinition layer);

    /// <summary>Opens the view immediately if it is loaded, otherwise as soon as it is.</summary>
    void OpenUi(IUiDefinition definition, UiLayerDefinition layer, IUiData? data = null);

    /// <param name="data">The data for the view at the same index.</param>
    void OpenUiListCloseAllOthers(IUiDefinition[] definitions, UiLayerDefinition layer, IUiData?[]? data = null);

    /// <summary>Closes the view and all its copies. A view that is still loading will not open.</summary>
    void CloseUi(IUiDefinition definition, UiLayerDefinition layer);

    /// <summary>Lets the view handle the back key.</summary>
    void StepBack(IUiDefinition definition, UiLayerDefinition layer);
    void CloseAllUiOnLayer(UiLayerDefinition layer);
    void CloseAllUiOnLayerExcept(UiLayerDefinition layer, IUiDefinition[] definitions);
    void CloseAllUiExceptLayers(UiLayerDefinition[] layers);
    void CloseAllUi();

    void UnloadUi(IUiDefinition definition, UiLayerDefinition layer);
    void UnloadAllUiOnLayer(UiLayerDefinition layer);
    void UnloadAllUi();
    void UnloadAllUiExceptLayers(UiLayerDefinition[] layers);

    /// <summary>Hidden layers do not block touches.</summary>
    void SetLayerVisible(UiLayerDefinition layer, bool visible);

    /// <summary>null until a layer that renders with the camera is first used.</summary>
    Camera? GetUICamera();
}
