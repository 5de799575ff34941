namespace Quorvel.Data;

public sealed class InventoryItemReward(InventoryItemDefinition inventoryItem, long amount, RewardBaseData baseData)
    : QuantifiableReward(amount, baseData)
{
    public InventoryItemDefinition InventoryItem { get; } = inventoryItem;

    public override InventoryItemReward CopyWithAmount(long amount) => new(InventoryItem, amount, CopyBaseData());
}
