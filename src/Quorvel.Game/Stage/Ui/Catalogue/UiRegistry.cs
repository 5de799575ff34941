using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Tracks which views are open.</summary>
public interface IUiRegistry
{
    bool IsAnyUiOpenOnLayer(UiLayerDefinition layer);

    /// <summary>Whether another view is in front on the view's default layer.</summary>
    bool IsAnyUiOver(AssetReferenceUiDefinition view);
    bool IsUiOpen(IUiDefinition view);
}

public sealed class UiRegistry(IUiService ui) : IUiRegistry, IInitializable, IDisposable
{
    /// <summary>In opening order. A view with several open copies is listed several times.</summary>
    readonly Dictionary<UiLayerDefinition, List<IUiDefinition>> currentlyOpenUi = [];

    public void Initialize()
    {
        ui.UiOpened += OnUiOpened;
        ui.UiClosed += OnUiClosed;
    }

    public void Dispose()
    {
        ui.UiOpened -= OnUiOpened;
        ui.UiClosed -= OnUiClosed;
    }

    public bool IsAnyUiOpenOnLayer(UiLayerDefinition layer) => currentlyOpenUi.TryGetValue(layer, out var open) && open.Count > 0;

    public bool IsAnyUiOver(AssetReferenceUiDefinition view) =>
        view.DefaultUiLayerDefinition is { } layer && currentlyOpenUi.TryGetValue(layer, out var open) && open.Count > 0 && open[^1] != view;

    public bool IsUiOpen(IUiDefinition view) => currentlyOpenUi.Values.Any(open => open.Contains(view));

    void OnUiOpened(IUiDefinition view, UiLayerDefinition layer)
    {
        if (!currentlyOpenUi.TryGetValue(layer, out var open))
            currentlyOpenUi[layer] = open = [];
        open.Add(view);
    }

    void OnUiClosed(IUiDefinition view, UiLayerDefinition layer)
    {
        if (currentlyOpenUi.TryGetValue(layer, out var open))
            open.Remove(view);
    }
}
