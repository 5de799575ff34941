namespace Quorvel.Engine;

/// <summary>Design data in a file of its own. All references to the file share one object.</summary>
[AuthoredType]
public abstract class ConfigAsset
{
    [Authored] public string Name { get; internal set; } = "";
}

/// <summary>The unprocessed content of a file.</summary>
public sealed class TextAsset(string name, byte[] bytes)
{
    public string Name { get; } = name;
    public byte[] Bytes { get; } = bytes;
    public string Text => field ??= new StreamReader(new MemoryStream(Bytes)).ReadToEnd();
}
