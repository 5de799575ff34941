namespace Quorvel.Data;

public sealed class ShopOfferGroupDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    public string QuestGiver { get; set; } = "";
    public string Background { get; set; } = "";
}
