using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Identifies an event by its name.</summary>
[AuthoredType]
public class GenericEventDefinition
{
    int hash;

    [Authored] public string Name { get; set; } = "";

    /// <summary>0 if the name is empty.</summary>
    public int Hash => hash != 0 || Name.Length == 0 ? hash : hash = Animator.Id(Name);

    public static GenericEventDefinition Parse(string name) => new() { Name = name };
}

/// <summary>An event sent by an animation step.</summary>
public sealed class GenericEvent
{
    public required GenericEventDefinition Type { get; init; }
    public EngineObject? PayloadObject { get; init; }
    public int PayloadInt { get; init; }
    public string PayloadString { get; init; } = "";
    public bool PayloadBool { get; init; }
    public AbstractIdentifiableItem? Sender { get; init; }
    public int Hash => Type.Hash;
}
