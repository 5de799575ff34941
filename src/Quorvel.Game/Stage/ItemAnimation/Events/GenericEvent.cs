using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Names an event. Two of the same name are the same event.</summary>
[AuthoredType]
public class GenericEventDefinition
{
    int hash;

    [Authored] public string Name { get; set; } = "";

    /// <summary>0: it has no name.</summary>
    public int Hash => hash != 0 || Name.Length == 0 ? hash : hash = Animator.Id(Name);

    public static GenericEventDefinition Parse(string name) => new() { Name = name };
}

/// <summary>What a step of an animation tells the scene.</summary>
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
