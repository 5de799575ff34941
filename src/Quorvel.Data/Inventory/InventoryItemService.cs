namespace Quorvel.Data;

public interface IInventoryItemService
{
    /// <summary>Consumes one of the item for its rewards. The caller must check first whether the player has one.</summary>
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
