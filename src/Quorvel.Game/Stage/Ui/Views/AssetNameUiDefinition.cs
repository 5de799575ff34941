namespace Quorvel.Ui;

/// <summary>A view outside of the catalogue, identified by the name of its packaged template or scene.</summary>
public sealed class AssetNameUiDefinition(string assetName, OpenBehaviour openBehaviour) : IUiDefinition
{
    public string AssetName { get; } = assetName;
    public OpenBehaviour OpenBehaviour { get; } = openBehaviour;

    public override string ToString() => AssetName;
}
