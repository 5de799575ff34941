using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

public static class BlurMessages
{
    /// <summary>Requests a blurred background, or withdraws a request. Every request has to be withdrawn.</summary>
    /// <param name="UiLayerDefinition">Blurs everything behind this layer. Null: behind all views.</param>
    public sealed record ToggleBlur(bool Enabled, UiLayerDefinition? UiLayerDefinition = null) : IMessage;

    /// <summary>Published on the first request, and when the last one is withdrawn.</summary>
    public sealed record ToggleCameraBlur(bool Enabled) : IMessage;
}

/// <summary>
/// Counts the requests for a blurred background per layer. Each of these layers has a panel, but only one of them blurs: two would cost twice as
/// much and look the same.
/// </summary>
public sealed class BlurController : Component
{
    static readonly UiLayerDefinition defaultUiLayerDefinition = UiLayers.Background;

    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IUiService uiService = null!;

    // The enumeration order decides which panel blurs; a new layer takes the slot that was freed last.
    readonly Dictionary<UiLayerDefinition, int> requestsPerLayer = [];

    protected override void OnEnabled() => messageHubService.Subscribe<BlurMessages.ToggleBlur>(OnBlurView, this);
    protected override void OnDisabled() => messageHubService.UnsubscribeAll(this);

    void OnBlurView(BlurMessages.ToggleBlur message)
    {
        var layer = message.UiLayerDefinition ?? defaultUiLayerDefinition;
        int count = Math.Max(0, requestsPerLayer.GetValueOrDefault(layer) + (message.Enabled ? 1 : -1));
        requestsPerLayer[layer] = count;

        if (count == 1 && message.Enabled)
        {
            if (requestsPerLayer.Count == 1)
                messageHubService.Publish(new BlurMessages.ToggleCameraBlur(true));
        }
        else if (count > 0)
        {
            return;
        }
        else
        {
            uiService.CloseUi(UiViews.Catalogue.BlurredBackgroundPanel, layer);
            requestsPerLayer.Remove(layer);
            if (requestsPerLayer.Count == 0)
            {
                messageHubService.Publish(new BlurMessages.ToggleCameraBlur(false));
                return;
            }
        }
        RefreshPanels();
    }

    void RefreshPanels()
    {
        bool isBlurred = requestsPerLayer.ContainsKey(defaultUiLayerDefinition);
        foreach (var layer in requestsPerLayer.Keys)
        {
            bool blurs = layer == defaultUiLayerDefinition || !isBlurred;
            isBlurred |= blurs;
            uiService.CloseUi(UiViews.Catalogue.BlurredBackgroundPanel, layer);
            uiService.OpenUi(UiViews.Catalogue.BlurredBackgroundPanel, layer, new BlurredBackgroundUiData(disableBlur: !blurs));
        }
    }
}
