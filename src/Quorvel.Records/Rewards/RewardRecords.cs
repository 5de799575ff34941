using Quorvel.Data;

namespace Quorvel.Records;

public sealed class IncreaseLimitRewardDto : NakamaDto
{
    public long MaxIncrease;
    public long MinIncrease;
    public LimitType Type;
}

public sealed class RewardsReceivedResponse : NakamaResponse
{
    public List<ReceivedRewardDto> Rewards = [];
    public string? Feature;
}

public sealed class RewardDefinitionDto : NakamaDto
{
    public string? Id;
    public PackedDto? Reward;
}

public sealed class RewardsReceivedDto : NakamaDto
{
    public string? Feature;
    public string? DisplayId;
    public List<PackedDto> Rewards = [];
    public RandomSeedInfoDto? RandomSeed;
}

public sealed class ReceivedRewardDto : NakamaDto
{
    public PackedDto? Reward;
    public List<ReceivedRewardParentDto> Parents = [];
    public string? Source;
}

public sealed class ReceivedRewardParentDto : NakamaDto
{
    public string? RewardId;
    public RandomSeedInfoDto? SeedInfo;
}

public sealed class RandomSeedInfoDto : NakamaDto
{
    public long Seed;
    public List<long> MergedSeeds = [];
}

public sealed class BaseRewardDto : NakamaDto
{
    public string? RewardId;
    public string? BaseId;
    public string? AssetId;
}

public sealed class UnlockQuestlineRewardDto : NakamaDto
{
    public BaseRewardDto? BaseData;
    public string? QuestlineId;
}

public sealed class LootContainerRewardDto : NakamaDto
{
    public BaseRewardDto? BaseData;
    public List<PackedDto> Rewards = [];
    public string? AssetId;
    public string? BaseId;
}

public sealed class RandomRewardDto : NakamaDto
{
    public BaseRewardDto? BaseData;
    public List<PackedDto> Rewards = [];
    public List<int> Weights = [];
}

public sealed class RandomCardRewardDto : NakamaDto
{
    public BaseRewardDto? BaseData;
    public UnitRarity Rarity;
    public long Amount;
}

public sealed class ResourceRewardDto : NakamaDto
{
    public BaseRewardDto? BaseData;
    public string? Resource;
    public long Amount;
}

public sealed class UnlockMilestoneRewardDto : NakamaDto
{
    public BaseRewardDto? BaseData;
    public string? MilestoneId;
}

public sealed class UnlockFeatureRewardDto : NakamaDto
{
    public BaseRewardDto? BaseData;
    public UnlockableFeatureConstant Feature;
}

public sealed class ActivateShopOfferRewardDto : NakamaDto
{
    public BaseRewardDto? BaseData;
    public string? OfferId;
    public TimeSpan ActiveDuration;
    public int PurchaseLimit;
}

public sealed class DynamicActionChangeRewardDto : NakamaDto
{
    public BaseRewardDto? BaseData;
    public string? DynamicDefinitionId;
}

public sealed class InventoryItemRewardDto : NakamaDto
{
    public BaseRewardDto? BaseData;
    public string? Definition;
    public long Amount;
}

public sealed class SpellRewardDto : NakamaDto
{
    public BaseRewardDto? BaseData;
    public string? SpellDefinitionId;
    public long Amount;
}
