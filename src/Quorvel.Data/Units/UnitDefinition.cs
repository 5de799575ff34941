namespace Quorvel.Data;

public enum UnitType
{
    Damage = 0,
    Debuff = 1,
    Support = 2,
    Special = 3,
}

public enum UnitRarity
{
    Common = 0,
    Rare = 1,
    Epic = 2,
    Legendary = 3,
}

/// <summary>Which monster a unit shoots at.</summary>
public enum UnitTarget
{
    None = 0,
    First = 1,
    Last = 2,
    Random = 3,
    MaxHealth = 4,
}

/// <summary>A unit card: what a player puts into the deck and spawns in battle.</summary>
public sealed class UnitDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    public const int MaxMergeRank = 7;
    public const int MaxManaPowerUpLevel = 5;

    // Rank 1 and power-up level 1 change nothing and have no entry.
    const int FirstModifierLevel = 2;

    List<UnitCardLevelData> unitCardLevels = [];
    List<ModifiersData> manaPowerUps = [];
    List<ModifiersData> mergeRanks = [];

    public string UnitId => DefinitionId;
    public UnitType UnitType { get; private set; }
    public UnitRarity Rarity { get; private set; }
    public UnitTarget Target { get; private set; }
    public string Faction { get; private set; } = "";

    /// <summary>The arena that unlocks the unit.</summary>
    public string ArenaUnlockId { get; private set; } = "";

    /// <summary>Whether the unit is one of a new player's starting units.</summary>
    public bool IsInitialUnit { get; private set; }

    /// <summary>The resource that pays for upgrades of the card. Null until the unit's own record has been loaded.</summary>
    public ResourceDefinition? UpgradeResource { get; private set; }

    /// <summary>Both modifier lists must be sorted by index, without gaps, as they are accessed by position.</summary>
    public void Update(
        UnitType unitType,
        UnitRarity rarity,
        UnitTarget target,
        string faction,
        string arenaUnlockId,
        bool isInitialUnit,
        ResourceDefinition upgradeResource,
        List<UnitCardLevelData> unitCardLevels,
        List<ModifiersData> manaPowerUps,
        List<ModifiersData> mergeRanks)
    {
        UnitType = unitType;
        Rarity = rarity;
        Target = target;
        Faction = faction;
        ArenaUnlockId = arenaUnlockId;
        IsInitialUnit = isInitialUnit;
        UpgradeResource = upgradeResource;
        this.unitCardLevels = unitCardLevels;
        this.manaPowerUps = manaPowerUps;
        this.mergeRanks = mergeRanks;
    }

    public UnitCardLevelData GetUnitCardLevel(int cardLevel)
    {
        // Called for every value of every unit in battle. A plain loop doesn't allocate.
        foreach (var level in unitCardLevels)
        {
            if (level.CardLevel == cardLevel)
                return level;
        }

        throw new InvalidOperationException($"Cannot find unit card level {cardLevel} for definition {DefinitionId}.");
    }

    public ModifiersData GetMergeRankModifiers(int mergeRank) => mergeRanks[mergeRank - FirstModifierLevel];

    public ModifiersData GetManaPowerUpModifiers(int manaPowerUp) => manaPowerUps[manaPowerUp - FirstModifierLevel];

    public int GetMinimumCardLevel() => unitCardLevels.Min(level => level.CardLevel);

    public int GetMaximumCardLevel() => unitCardLevels.Max(level => level.CardLevel);
}
