using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>
/// Opens and closes views, each on a layer. A view is loaded when it is first wanted and stays in memory, switched off, until it is unloaded.
/// Routines are for whoever wants to wait: run them with the coroutine service, or yield them.
/// </summary>
public interface IUiService
{
    event Action<IUiDefinition, UiLayerDefinition>? UiLoadingStarted;
    event Action<IUiDefinition, UiLayerDefinition>? UiLoaded;

    /// <summary>At the start of each opening, before anything is seen.</summary>
    event Action<IUiDefinition, UiLayerDefinition>? UiOpened;

    /// <summary>When nothing is seen any more.</summary>
    event Action<IUiDefinition, UiLayerDefinition>? UiClosed;

    IEnumerator PreloadUi(IUiDefinition definition, UiLayerDefinition layer);

    /// <summary>Ends when the view is loaded; its opening has begun by then. If the view is being loaded already, the routine ends at once.</summary>
    IEnumerator OpenUiAsync(IUiDefinition definition, UiLayerDefinition layer, IUiData? data = null);

    /// <summary>Each view opens when the one before it is there.</summary>
    IEnumerator OpenUiListAsync(IReadOnlyList<IUiDefinition> definitions, UiLayerDefinition layer);

    /// <summary>At once if it is loaded, else as soon as it is.</summary>
    void OpenUi(IUiDefinition definition, UiLayerDefinition layer, IUiData? data = null);

    /// <param name="data">For the view of the same index.</param>
    void OpenUiListCloseAllOthers(IUiDefinition[] definitions, UiLayerDefinition layer, IUiData?[]? data = null);

    /// <summary>With all its copies. A view that is still loading will not open.</summary>
    void CloseUi(IUiDefinition definition, UiLayerDefinition layer);

    /// <summary>The back key was meant for this view.</summary>
    void StepBack(IUiDefinition definition, UiLayerDefinition layer);
    void CloseAllUiOnLayer(UiLayerDefinition layer);
    void CloseAllUiOnLayerExcept(UiLayerDefinition layer, IUiDefinition[] definitions);
    void CloseAllUiExceptLayers(UiLayerDefinition[] layers);
    void CloseAllUi();

    void UnloadUi(IUiDefinition definition, UiLayerDefinition layer);
    void UnloadAllUiOnLayer(UiLayerDefinition layer);
    void UnloadAllUi();
    void UnloadAllUiExceptLayers(UiLayerDefinition[] layers);

    /// <summary>Hidden layers let fingers through.</summary>
    void SetLayerVisible(UiLayerDefinition layer, bool visible);

    /// <summary>There is none before something was opened in front of it.</summary>
    Camera? GetUICamera();
}
