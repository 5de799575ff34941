namespace Quorvel.Engine;

/// <summary>Design data in a file of its own. Everybody who names it gets the same object.</summary>
public abstract class ConfigAsset
{
    public string Name { get; internal set; } = "";
}
