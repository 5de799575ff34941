namespace Quorvel.Data;

/// <summary>A placeholder for a game server's offer to a single player, identified by its product in the store.</summary>
public sealed class CrmPlaceholderDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    public string ExternalProductId { get; set; } = "";
}
