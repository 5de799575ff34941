using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A view of the catalogue.</summary>
public sealed class AssetReferenceUiDefinition : IUiDefinition
{
    /// <summary>Invalid as long as the view has no template.</summary>
    [Authored] public ComponentRef<UiPresenter> AssetReference { get; private set; } = null!;

    [Authored] public OpenBehaviour OpenBehaviour { get; private set; }

    /// <summary>One of <see cref="UiLayerNames"/>.</summary>
    [Authored] public string DefaultUiLayerDefinitionName { get; private set; } = "";

    /// <summary>The layer on which the view opens unless another one is given.</summary>
    public UiLayerDefinition? DefaultUiLayerDefinition { get; set; }

    internal void Resolve(string field)
    {
        AssetReference ??= new(field);
        if (UiLayers.UiLayerDefinitionMapping.TryGetValue(DefaultUiLayerDefinitionName, out var layer))
            DefaultUiLayerDefinition = layer;
        else if (AssetReference.IsValid)
            Diagnostics.Error(
                $"UiTemplatesCatalogue.json: {field} uses the layer '{DefaultUiLayerDefinitionName}', which does not exist. "
                + $"Choose from {string.Join(", ", UiLayers.UiLayerDefinitionMapping.Keys)}.");
    }

    public override string ToString() => AssetReference.ToString();
}
