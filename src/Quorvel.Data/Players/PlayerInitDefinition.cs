namespace Quorvel.Data;

/// <summary>Names the start that a new player gets.</summary>
public sealed class PlayerInitDefinition(string definitionId) : GameDesignDefinition(definitionId);
