namespace Quorvel.Data;

/// <summary>Where things of one kind come from, for lists that are ordered by it.</summary>
public sealed class OriginComponent(string definitionId, string type, string name, int order) : GameDesignDefinition(definitionId)
{
    public string Type { get; } = type;
    public string Name { get; } = name;
    public int Order { get; } = order;
}
