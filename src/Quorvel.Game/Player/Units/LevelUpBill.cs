using Quorvel.Data;

namespace Quorvel.Units;

/// <summary>The cards and gold that a hero's next level costs, and how much of each the player has.</summary>
public readonly record struct LevelUpBill(long OwnedCards, long RequiredCards, long OwnedGold, long RequiredGold)
{
    public bool HasCards => OwnedCards >= RequiredCards;
    public bool HasGold => OwnedGold >= RequiredGold;

    public static LevelUpBill Of(UnitDefinition unit, int level, IUnitsDataProvider units, IResourcesDataProvider resources) => new(
        resources.GetResourceAmount(unit.UpgradeResource!.DefinitionId),
        units.GetRequiredCardsAmountForNextLevel(unit.Rarity, level),
        resources.GetResourceAmount(ResourceIds.Gold),
        units.GetRequiredGoldAmountForNextLevel(unit.Rarity, level));
}
