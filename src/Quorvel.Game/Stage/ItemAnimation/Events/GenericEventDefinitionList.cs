using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>The events that animations of a game may send, for tools that offer them.</summary>
public sealed class GenericEventDefinitionList : ConfigAsset
{
    [Authored] public List<GenericEventDefinition> Events { get; private set; } = [];
}
