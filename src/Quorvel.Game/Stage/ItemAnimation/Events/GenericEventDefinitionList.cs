using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>The events available to animations, for authoring tools.</summary>
public sealed class GenericEventDefinitionList : ConfigAsset
{
    [Authored] public List<GenericEventDefinition> Events { get; private set; } = [];
}
