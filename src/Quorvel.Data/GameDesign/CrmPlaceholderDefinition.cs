namespace Quorvel.Data;

/// <summary>Stands where a game server puts an offer made for one player: the store knows it by this product.</summary>
public sealed class CrmPlaceholderDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    public string ExternalProductId { get; set; } = "";
}
