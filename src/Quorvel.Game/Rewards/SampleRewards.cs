using Quorvel.Data;

namespace Quorvel.Rewards;

/// <summary>Sample rewards of each kind, for the gallery and UI tests.</summary>
public static class SampleRewards
{
    public static UnitDefinition Unit => new("unit_banner");
    public static IReward Gold => new ResourceReward(new("gold"), 250, default);
    public static IReward Gems => new ResourceReward(new("premium"), 40, default);
    public static IReward Cards => new ResourceReward(new("unit_archer"), 10, default);
    public static IReward RareCards => new RandomCardReward(UnitRarity.Rare, 4, default);
    public static IReward Chest => new LootContainerReward([Gold, Gems, RareCards, new RandomReward([60, 40], [Gems, RareCards], default)], new(null, "silverChest", null));
    public static IReadOnlyList<IReward> All => [Gold, Gems, Cards, RareCards, Chest];
}
