using Quorvel.Core;

namespace Quorvel.Data.Tests;

public class InventoryTests
{
    readonly PlayerWorld world = new();
    readonly InventoryModel model = new();
    readonly InventoryService inventory;
    readonly InventoryDataProvider entries;

    public InventoryTests()
    {
        inventory = new InventoryService(model, world.Hub);
        entries = new InventoryDataProvider(model);
    }

    [Fact]
    public void Changing_an_amount_sends_a_message_and_keeps_the_entrys_traits()
    {
        var spell = world.Definitions.GetOrCreate<SpellDefinition>("spell_petrify");
        var potion = world.Definitions.GetOrCreate<InventoryItemDefinition>("potion");
        List<ITraitData> traits = [new EmptyTraitData()];

        inventory.UpdateEntry(new InventoryEntryVO(spell, traits, 3_000_000_000));
        Assert.Empty(world.Messages);
        inventory.ModifyEntry(spell, 2);
        inventory.ModifyEntry(potion, -1);

        Assert.Equal(3_000_000_002, entries.GetEntry("spell_petrify").Amount);
        Assert.Same(traits, entries.GetEntry("spell_petrify").Traits);
        Assert.Equal(-1, entries.GetEntry("potion").Amount);
        Assert.Equal([new InventoryMessages.InventoryUpdatedMessage(spell, 2), new InventoryMessages.InventoryUpdatedMessage(potion, -1)], world.Messages);

        inventory.ModifyEntry(potion, 1);
        Assert.True(entries.HasEntry("potion", 0));
        Assert.False(entries.HasEntry("potion", 1));
        Assert.False(entries.HasEntry("nothing", 0));
        Assert.Equal(spell, Assert.Single(entries.GetEntriesByDefinition<SpellDefinition>(0)).Definition);
    }

    [Fact]
    public void Using_an_item_consumes_one_and_seeds_its_rewards_with_the_time()
    {
        var chest = world.Definitions.GetOrCreate<InventoryItemDefinition>("chest");
        chest.Rewards = [new ResourceReward(world.Define("gold"), 5, default)];
        inventory.ModifyEntry(chest, 1);
        var rewards = new Rewards();

        new InventoryItemService(inventory, rewards).UseItem(chest, selectedTarget: null, DateTime.UnixEpoch.AddSeconds(10.9));

        Assert.Equal(0, entries.GetEntry("chest").Amount);
        Assert.Equal((chest.Rewards, 10), (rewards.Gained, rewards.Seed));
    }

    sealed class Rewards : IRewardService
    {
        public IReadOnlyList<IReward>? Gained { get; private set; }
        public long? Seed { get; private set; }

        public List<IReward> GainReward(IReward reward, ISeedProvider? seedProvider, ResourceUpdateSource source, FlyingResourceOrigin? flyingResources) =>
            GainRewards([reward], seedProvider, flyingResources);

        public List<IReward> GainRewards(IReadOnlyList<IReward> rewards, ISeedProvider? seedProvider, FlyingResourceOrigin? flyingResources)
        {
            Gained = rewards;
            Seed = seedProvider?.GetRandomSeed();
            return [.. rewards];
        }
    }
}
