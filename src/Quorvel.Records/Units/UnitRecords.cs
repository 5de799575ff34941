using Quorvel.Data;

namespace Quorvel.Records;

public sealed class UnitDefinitionDto : NakamaDto
{
    public string? Id;
    public UnitRarity Rarity;
    public string? Faction;
    public UnitType UnitType;
    public string? ArenaUnlock;
    public List<UnitCardLevelDefinitionDto> CardLevels = [];
    public List<UnitMergeRankDefinitionDto> MergeRanks = [];
    public List<UnitManaPowerUpDefinitionDto> ManaPowerUps = [];
    public bool IsInitialUnit;
    public string? UpgradeResource;
    public UnitTarget Target;
}

public sealed class UnitCardLevelDefinitionDto : NakamaDto
{
    public int CardLevel;
    public float Morale;
    public List<GameDesignVariableDefinitionDto> Variables = [];
}

public sealed class UnitManaPowerUpDefinitionDto : NakamaDto
{
    public int ManaPowerUpLevel;
    public List<UnitVariableModifierDefinitionDto> Modifiers = [];
    public UnitPowerUpLevelDisplayDto? DisplayData;
}

public sealed class UnitMergeRankDefinitionDto : NakamaDto
{
    public int MergeRank;
    public List<UnitVariableModifierDefinitionDto> Modifiers = [];
}

public sealed class UnitPowerUpLevelDisplayDto : NakamaDto
{
    public string? Key;
    public float Value;
}

public sealed class UnitVariableModifierDefinitionDto : NakamaDto
{
    public string? Name;
    public float Value;
    public OperationType Operation;
}

public sealed class UnitCardResourceTraitDto : NakamaDto
{
    public string? UnitDefinitionId;
}

public sealed class UnitDto : NakamaDto
{
    public string? DefinitionId;
    public int Level;
}

public sealed class CurrentUnitsDto : NakamaDto
{
    public List<UnitDto> Units = [];
}

public sealed class UpgradeUnitMessage : NakamaMessage
{
    public string? UnitDefinitionId;
    public DateTime ExecutionTime;
}

public sealed class UnitEconomyDefinitionDto : NakamaDto
{
    public string? Id;
    public UnitRarity Rarity;
    public List<UnitEconomyCardLevelDto> CardLevels = [];
}

public sealed class UnitEconomyCardLevelDto : NakamaDto
{
    public int CardLevel;
    public long CardCosts;
    public long GoldCosts;
    public long CrystalCosts;
    public float CriticalDamageFactorIncrease;
}
