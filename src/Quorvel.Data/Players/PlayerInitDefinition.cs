namespace Quorvel.Data;

/// <summary>Identifies the initial state of a new player.</summary>
public sealed class PlayerInitDefinition(string definitionId) : GameDesignDefinition(definitionId);
