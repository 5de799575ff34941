using System.Diagnostics.CodeAnalysis;

namespace Quorvel.Data;

/// <summary>Classifies rewards for screens and services.</summary>
public static class RewardHelpers
{
    /// <summary>Whether granting the reward grants others, or draws one of them.</summary>
    public static bool IsCollectionReward(IReward? reward) => reward is RandomReward or LootContainerReward or RandomCardReward;

    public static bool IsResourceReward(IReward? reward) => reward is ResourceReward;

    /// <summary>Whether the reward is a currency, whose icons fly to its counter.</summary>
    public static bool IsCurrencyReward(IReward? reward) => reward is ResourceReward { Resource.ResourceType: "hard_currency" or "soft_currency" or "currency" };

    /// <summary>Whether the reward is cards of a certain unit.</summary>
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
    /// Whether the reward has unlocked a new unit. Call this after granting it: the first card is consumed to
    /// unlock the unit, so the player then has fewer cards than were in the reward.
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
    /// <remarks>The cards of a unit may be in several rewards, so their amounts are added up.</remarks>
    public static List<UnitDefinition> GetNewUnits(IResourcesDataProvider resources, IEnumerable<IReward> rewards) =>
    [
        .. rewards.Where(IsUnitReward).Cast<ResourceReward>()
            .GroupBy(cards => cards.Resource)
            .Where(cards => resources.GetResourceAmount(cards.Key) < cards.Sum(reward => reward.Amount))
            .Select(cards => cards.Key.GetTrait<UnitCardResourceTrait>()!.UnitDefinition),
    ];
}
