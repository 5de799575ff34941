namespace Quorvel.Data;

public sealed class ResourceReward(ResourceDefinition resource, long amount, RewardBaseData baseData) : QuantifiableReward(amount, baseData)
{
    public ResourceDefinition Resource { get; } = resource;

    public ResourceVO GetResourceVO() => new(Resource, Amount);

    public override ResourceReward CopyWithAmount(long amount) => new(Resource, amount, CopyBaseData());

    public static bool IsPremiumReward(IReward? reward) => reward is ResourceReward { Resource.DefinitionId: ResourceIds.Premium };
}

public sealed class SpellReward(SpellDefinition spellDefinition, long amount, RewardBaseData baseData)
    : QuantifiableReward(amount, baseData)
{
    public SpellDefinition SpellDefinition { get; } = spellDefinition;

    public override SpellReward CopyWithAmount(long amount) => new(SpellDefinition, amount, CopyBaseData());
}

/// <summary>Cards of a unit of that rarity. The unit is drawn when the reward is granted.</summary>
public sealed class RandomCardReward(UnitRarity rarity, long amount, RewardBaseData baseData) : QuantifiableReward(amount, baseData)
{
    public UnitRarity Rarity { get; } = rarity;

    public override RandomCardReward CopyWithAmount(long amount) => new(Rarity, amount, CopyBaseData());
}

/// <summary>One of several rewards, drawn by weight when it is granted.</summary>
public sealed class RandomReward(List<int> weights, List<IReward> rewards, RewardBaseData baseData) : Reward(baseData)
{
    /// <summary>False if there are no rewards, if all weights are 0, or if there are fewer weights than rewards.</summary>
    public bool CanBePicked => rewards.Count > 0 && weights.Count >= rewards.Count && weights.Sum() > 0;

    /// <summary>Each reward with its chance in whole percent. The chances need not add up to 100, so draws must use their sum.</summary>
    public List<(IReward Reward, int Chance)> GetRewardsWithChances()
    {
        var total = weights.Sum();
        return [.. rewards.Select((reward, index) => (reward, weights[index] * 100 / total))];
    }
}

/// <summary>Several rewards in one container, which are all granted.</summary>
public sealed class LootContainerReward(List<IReward> rewards, RewardBaseData baseData) : Reward(baseData)
{
    const string DefaultAssetName = "woodenChest";

    public List<IReward> GetRewards() => rewards;

    public override string GetAssetName() => base.GetAssetName() is { Length: > 0 } name ? name : DefaultAssetName;
}

public sealed class UnlockFeatureReward(UnlockableFeatureConstant feature, RewardBaseData baseData) : Reward(baseData)
{
    public UnlockableFeatureConstant Feature { get; } = feature;
}

public sealed class ActivateShopOfferReward(string offerId, TimeSpan activeDuration, int purchaseLimit, RewardBaseData baseData)
    : Reward(baseData)
{
    public string OfferId { get; } = offerId;
    public TimeSpan ActiveDuration { get; } = activeDuration;
    public int PurchaseLimit { get; } = purchaseLimit;
}
