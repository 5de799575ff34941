using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Records;

/// <summary>Converts rewards of all types, wherever a record contains them.</summary>
public sealed class RewardConverterService(IGameDefinitionDataProvider definitions) : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) => converters.Set<RewardDefinitionDto>(Convert);

    public RewardDefinition Convert(RewardDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<RewardDefinition>(record.Id!);
        if (record.Reward is { } packed && ConvertReward(DataMapper.Unpack(packed)) is { } reward)
            definition.InitializeReward(reward);
        return definition;
    }

    /// <summary>Returns the rewards that can be granted, in the same order.</summary>
    public List<IReward> GetConvertedRewards(IEnumerable<PackedDto> records) =>
        [.. DataMapper.Unpack(records).Select(ConvertReward).OfType<IReward>()];

    /// <summary>Returns null if the record doesn't describe a reward.</summary>
    public IReward? ConvertReward(NakamaDto? record)
    {
        switch (record)
        {
            case null:
                return null;
            case LootContainerRewardDto container:
                return new LootContainerReward(GetConvertedRewards(container.Rewards), CreateBaseData(container.BaseData));
            case RandomRewardDto random:
                return ConvertRandomReward(random);
            case RandomCardRewardDto card:
                return new RandomCardReward(card.Rarity, card.Amount, CreateBaseData(card.BaseData));
            case ResourceRewardDto resource:
                return new ResourceReward(
                    definitions.GetOrCreate<ResourceDefinition>(resource.Resource!), resource.Amount, CreateBaseData(resource.BaseData));
            case UnlockFeatureRewardDto feature:
                return new UnlockFeatureReward(feature.Feature, CreateBaseData(feature.BaseData));
            case ActivateShopOfferRewardDto offer:
                return new ActivateShopOfferReward(
                    offer.OfferId ?? "", offer.ActiveDuration, offer.PurchaseLimit, CreateBaseData(offer.BaseData));
            case InventoryItemRewardDto item:
                return new InventoryItemReward(
                    definitions.GetOrCreate<InventoryItemDefinition>(item.Definition!), item.Amount, CreateBaseData(item.BaseData));
            case UnlockMilestoneRewardDto milestone:
                return new UnlockMilestoneReward(milestone.MilestoneId ?? "", CreateBaseData(milestone.BaseData));
            case SpellRewardDto spell:
                return new SpellReward(
                    definitions.GetOrCreate<SpellDefinition>(spell.SpellDefinitionId!), spell.Amount, CreateBaseData(spell.BaseData));
            default:
                CoreLogger.Error(LoggerGame.Game_Definitions, $"Could not parse reward data with type {record.GetType()}");
                return null;
        }
    }

    // If a reward is left out, its weight must be too, so that the others keep theirs.
    RandomReward ConvertRandomReward(RandomRewardDto record)
    {
        var weights = new List<int>(record.Weights);
        var rewards = new List<IReward>();
        foreach (var packed in record.Rewards)
        {
            if (ConvertReward(DataMapper.Unpack(packed)) is { } reward)
                rewards.Add(reward);
            else if (rewards.Count < weights.Count)
                weights.RemoveAt(rewards.Count);
        }

        return new RandomReward(weights, rewards, CreateBaseData(record.BaseData));
    }

    static RewardBaseData CreateBaseData(BaseRewardDto? record) => new(record?.RewardId, record?.AssetId, record?.BaseId);
}
