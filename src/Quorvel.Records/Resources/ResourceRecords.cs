using Quorvel.Data;

namespace Quorvel.Records;

/// <summary>The player's progress with a part of a building.</summary>
public enum PartState
{
    Locked = 0,
    Unlocked = 1,
    Acquired = 2,
}

/// <summary>The rarity of goods. Units use <see cref="UnitRarity"/>.</summary>
public enum Rarity
{
    Common = 0,
    Uncommon = 1,
    Rare = 2,
    Epic = 3,
    Legendary = 4,
}

/// <summary>The player's progress with a region that provides goods.</summary>
public enum RegionState
{
    Locked = 0,
    Available = 1,
    Scouting = 2,
    Scouted = 3,
    Discovered = 4,
    Acquired = 5,
}

public sealed class CollectResourcesMessage : NakamaMessage
{
    public DateTime ExecutionTime;
}

public sealed class OriginTraitDto : NakamaDto
{
    public string? Name;
    public string? Type;
    public int Order;
}

public sealed class DynamicLimitTraitDto : NakamaDto
{
    public string? DefinitionId;
}

public sealed class ResourceDefinitionDto : NakamaDto
{
    public string? Id;
    public List<PackedDto> Traits = [];
    public string? ResourceType;
    public string? Arena;
}

public sealed class ResourceDto : NakamaDto
{
    public string? DefinitionId;
    public long Amount;
    public List<PackedDto> Traits = [];
}

public sealed class NotSmallerZeroTraitDto : NakamaDto;

public sealed class IncreaseResourceCapacityAwareTraitDto : NakamaDto;

public sealed class CappingTraitDto : NakamaDto
{
    public long Min;
    public long Max;
}

public sealed class PremiumTraitDto : NakamaDto;

public sealed class RegeneratingTraitDto : NakamaDto
{
    public long Max;
    public float AmountPerUnit;
    public TimeSpan Duration;
    public bool IsReset;
}

public sealed class RegeneratingTraitDataDto : NakamaDto
{
    public DateTime LastUpdate;
}

public sealed class CronRegeneratingTraitDto : NakamaDto
{
    public long Max;
    public float AmountPerUnit;
    public string? Cron;
    public DateTime NextRegeneration;
}

public sealed class CronRegeneratingTraitDataDto : NakamaDto
{
    public DateTime LastUpdate;
    public DateTime NextUpdate;
}

public sealed class ConversionTraitDto : NakamaDto
{
    public string? Resource;
    public List<ConversionAgeFactorDto> AgeFactors = [];
}

public sealed class ConversionAgeFactorDto : NakamaDto
{
    public string? Age;
    public float Factor;
}

public sealed class BuyResourcesMessage : NakamaMessage
{
    public List<BuyResourceDto> BuyResources = [];
    public DateTime BuyAt;
}

public sealed class BuyResourceDto : NakamaDto
{
    public string? WantedResource;
    public string? BuyWithResource;
    public long Amount;
    public string? FeatureMainType;
    public string? ContextDefinitionId;
    public UUID? ContextId;
    public long PassivePlayerId;
}

public sealed class RelatedBuildingTraitDto : NakamaDto
{
    public string? Building;
}

public sealed class CapByBuildingLimitTraitDto : NakamaDto;

public sealed class WonderBlueprintTraitDto : NakamaDto
{
    public string? BuildingGroup;
}

public sealed class GoodBuildingTraitDto : NakamaDto
{
    public string? Building;
}

public sealed class TradingTraitDto : NakamaDto
{
    public float ExchangeRate;
}

public sealed class EventGrandPrizeTraitDto : NakamaDto;

public sealed class EventGrandPrizeTraitDataDto : NakamaDto
{
    public int ReceivedGrandPrizes;
}

public sealed class DailyEconomyBoostsResponse : NakamaResponse
{
    public List<DailyEconomyBoostPushDto> Boosts = [];
}

public sealed class DailyEconomyBoostPushDto : NakamaDto
{
    public string? ComponentDefinitionId;
    public DateTime StartedAt;
    public DateTime EndedAt;
}

public sealed class DailyEconomyBoostsCleanedPushDto : NakamaDto;
