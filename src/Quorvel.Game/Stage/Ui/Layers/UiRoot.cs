using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Stands in the scene of all views and carries the camera that sees them.</summary>
public sealed class UiRoot : Component
{
    readonly List<UiLayer> uiLayers = [];

    public Camera? UiCamera => field ??= Get<Camera>();

    public IReadOnlyList<UiLayer> GetLayers() => uiLayers;
    public void AddLayer(UiLayer layer) => uiLayers.Add(layer);
}
