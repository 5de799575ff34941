namespace Quorvel.Data;

/// <summary>The origin of things of one kind, by which lists are sorted.</summary>
public sealed class OriginComponent(string definitionId, string type, string name, int order) : GameDesignDefinition(definitionId)
{
    public string Type { get; } = type;
    public string Name { get; } = name;
    public int Order { get; } = order;
}
