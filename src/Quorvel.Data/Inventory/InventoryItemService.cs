namespace Quorvel.Data;

public interface IInventoryItemService
{
    /// <summary>Uses up one of the item for its rewards. Whether the player has one is for the caller to ask first.</summary>
    void UseItem(InventoryItemDefinition itemDefinition, ISelectedTarget? selectedTarget, DateTime usedAt);
}

public sealed class InventoryItemService(IInventoryService inventory, IRewardService rewards) : IInventoryItemService
{
    public void UseItem(InventoryItemDefinition itemDefinition, ISelectedTarget? selectedTarget, DateTime usedAt)
    {
        inventory.ModifyEntry(itemDefinition, -1);
        rewards.GainRewards(itemDefinition.Rewards, new TimestampSeedProvider(usedAt), flyingResources: null);
    }
}
