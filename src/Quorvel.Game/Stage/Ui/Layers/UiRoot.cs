using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>The root of the UI scene. Carries the UI camera.</summary>
public sealed class UiRoot : Component
{
    readonly List<UiLayer> uiLayers = [];

    public Camera? UiCamera => field ??= Get<Camera>();

    public IReadOnlyList<UiLayer> GetLayers() => uiLayers;
    public void AddLayer(UiLayer layer) => uiLayers.Add(layer);
}
