namespace Quorvel.Ui;

/// <summary>A view that stands in no catalogue: its packaged template, or its scene, has this name.</summary>
public sealed class AssetNameUiDefinition(string assetName, OpenBehaviour openBehaviour) : IUiDefinition
{
    public string AssetName { get; } = assetName;
    public OpenBehaviour OpenBehaviour { get; } = openBehaviour;

    public override string ToString() => AssetName;
}
