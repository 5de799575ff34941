using System.Diagnostics.CodeAnalysis;

namespace Quorvel.Data;

/// <summary>What screens and services ask about a reward.</summary>
public static class RewardHelpers
{
    /// <summary>Granting it means granting others, or drawing one.</summary>
    public static bool IsCollectionReward(IReward? reward) => reward is RandomReward or LootContainerReward or RandomCardReward;

    public static bool IsResourceReward(IReward? reward) => reward is ResourceReward;

    /// <summary>Currencies: the player sees them fly into his purse.</summary>
    public static bool IsCurrencyReward(IReward? reward) => reward is ResourceReward { Resource.ResourceType: "hard_currency" or "soft_currency" or "currency" };

    /// <summary>The cards of one certain unit.</summary>
    public static bool IsUnitReward(IReward? reward) => TryGetUnitReward(reward, out _);

    public static bool TryGetUnitReward(IReward? reward, [NotNullWhen(true)] out ResourceReward? unitReward)
    {
        unitReward = reward as ResourceReward;
        if (unitReward?.Resource.GetTrait<UnitCardResourceTrait>() is null)
            unitReward = null;

        return unitReward is not null;
    }

    public static bool IsNewUnit(IResourcesDataProvider resources, IReward? reward) => IsNewUnit(resources, reward, out _);

    /// <summary>
    /// Asked after the grant: the first card of a unit is used up by unlocking it, so the player holds fewer cards than the reward had.
    /// </summary>
    public static bool IsNewUnit(IResourcesDataProvider resources, IReward? reward, out UnitDefinition? unitDefinition)
    {
        unitDefinition = null;
        if (!TryGetUnitReward(reward, out var unitReward))
            return false;

        unitDefinition = unitReward.Resource.GetTrait<UnitCardResourceTrait>()!.UnitDefinition;
        return resources.GetResourceAmount(unitReward.Resource) < unitReward.Amount;
    }

    /// <inheritdoc cref="IsNewUnit(IResourcesDataProvider, IReward?, out UnitDefinition?)"/>
    /// <remarks>His cards may have come in several rewards: they count together.</remarks>
    public static List<UnitDefinition> GetNewUnits(IResourcesDataProvider resources, IEnumerable<IReward> rewards) =>
    [
        .. rewards.Where(IsUnitReward).Cast<ResourceReward>()
            .GroupBy(cards => cards.Resource)
            .Where(cards => resources.GetResourceAmount(cards.Key) < cards.Sum(reward => reward.Amount))
            .Select(cards => cards.Key.GetTrait<UnitCardResourceTrait>()!.UnitDefinition),
    ];
}
