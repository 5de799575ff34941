namespace Quorvel.Engine;

/// <summary>Design data in a file of its own. Everybody who names it gets the same object.</summary>
[AuthoredType]
public abstract class ConfigAsset
{
    [Authored] public string Name { get; internal set; } = "";
}

/// <summary>A file as it stands.</summary>
public sealed class TextAsset(string name, byte[] bytes)
{
    public string Name { get; } = name;
    public byte[] Bytes { get; } = bytes;
    public string Text => field ??= new StreamReader(new MemoryStream(Bytes)).ReadToEnd();
}
