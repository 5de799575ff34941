using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Localization;
using Quorvel.Spells;
using Quorvel.UnlockableFeatures;
using static Quorvel.Localization.LocaKeys.Base;

namespace Quorvel.Rewards;

/// <summary>Grants and names rewards of one type. All implementations in the assembly are bound automatically.</summary>
public interface IRewardHandler
{
    /// <summary>Matches this exact type only; derived types need their own handler.</summary>
    Type HandledRewardType { get; }

    /// <returns>The rewards that the player actually received.</returns>
    List<IReward> Handle(IReward reward, ISeedProvider? seedProvider, ResourceUpdateSource source, FlyingResourceOrigin? flyingResources);

    string GetNameTranslation(IReward reward);
    string GetDescriptionTranslation(IReward reward);
}

public abstract class BaseRewardHandler<T> : IRewardHandler where T : IReward
{
    public Type HandledRewardType => typeof(T);

    List<IReward> IRewardHandler.Handle(
        IReward reward, ISeedProvider? seedProvider, ResourceUpdateSource source, FlyingResourceOrigin? flyingResources) =>
        Handle((T)reward, seedProvider, source, flyingResources);

    string IRewardHandler.GetNameTranslation(IReward reward) => GetNameTranslation((T)reward);
    string IRewardHandler.GetDescriptionTranslation(IReward reward) => GetDescriptionTranslation((T)reward);

    protected abstract List<IReward> Handle(
        T reward, ISeedProvider? seedProvider, ResourceUpdateSource source, FlyingResourceOrigin? flyingResources);

    protected virtual string GetNameTranslation(T reward) => Loca.GetRewardTypeName(reward.GetType().Name);
    protected virtual string GetDescriptionTranslation(T reward) => Loca.GetRewardTypeDescription(reward.GetType().Name);
}

sealed class ResourceRewardHandler(IResourceService resources) : BaseRewardHandler<ResourceReward>
{
    protected override List<IReward> Handle(
        ResourceReward reward, ISeedProvider? seedProvider, ResourceUpdateSource source, FlyingResourceOrigin? flyingResources)
    {
        resources.ModifyResource(reward.GetResourceVO(), publishResourceUpdatedMessage: true, flyingResources, source);
        return [reward];
    }

    protected override string GetNameTranslation(ResourceReward reward) => reward.Resource.GetLocalizedName(reward.Amount);

    protected override string GetDescriptionTranslation(ResourceReward reward) =>
        Loca.GetText(RewardTypes.ResourceReward_Desc, [NumberLocalization.ToSimpleValue(reward.Amount), GetNameTranslation(reward)]);
}

sealed class SpellRewardHandler(ISpellService spells) : BaseRewardHandler<SpellReward>
{
    protected override List<IReward> Handle(
        SpellReward reward, ISeedProvider? seedProvider, ResourceUpdateSource source, FlyingResourceOrigin? flyingResources)
    {
        spells.ChangeAmount(reward.SpellDefinition, reward.Amount);
        return [reward];
    }
}

sealed class InventoryItemRewardHandler(IInventoryService inventory) : BaseRewardHandler<InventoryItemReward>
{
    protected override List<IReward> Handle(
        InventoryItemReward reward, ISeedProvider? seedProvider, ResourceUpdateSource source, FlyingResourceOrigin? flyingResources)
    {
        inventory.ModifyEntry(reward.InventoryItem, reward.Amount);
        return [reward];
    }
}

sealed class UnlockFeatureRewardHandler(IUnlockableFeatureService features) : BaseRewardHandler<UnlockFeatureReward>
{
    protected override List<IReward> Handle(
        UnlockFeatureReward reward, ISeedProvider? seedProvider, ResourceUpdateSource source, FlyingResourceOrigin? flyingResources)
    {
        features.UnlockFeature(reward.Feature);
        return [reward];
    }

    protected override string GetDescriptionTranslation(UnlockFeatureReward reward) =>
        Loca.GetText(RewardTypes.UnlockFeatureReward_Desc, [Loca.GetFeatureName(reward.Feature.ToString())]);
}

/// <summary>Only provides the name and description. Shop offers are activated elsewhere.</summary>
sealed class ActivateShopOfferRewardHandler : BaseRewardHandler<ActivateShopOfferReward>
{
    protected override List<IReward> Handle(
        ActivateShopOfferReward reward, ISeedProvider? seedProvider, ResourceUpdateSource source, FlyingResourceOrigin? flyingResources) => [];
}

sealed class LootContainerRewardHandler(IRewardService rewards) : BaseRewardHandler<LootContainerReward>
{
    protected override List<IReward> Handle(
        LootContainerReward reward, ISeedProvider? seedProvider, ResourceUpdateSource source, FlyingResourceOrigin? flyingResources) =>
        [.. reward.GetRewards().SelectMany(child =>
            rewards.GainReward(child, seedProvider, ResourceUpdateSource.LootContainer, flyingResources))];

    protected override string GetNameTranslation(LootContainerReward reward) => Loca.GetRewardTypeName(reward.GetAssetName());
}

/// <summary>Grants the rewards that are drawn from a random one.</summary>
abstract class PickedRewardHandler<T>(IRewardService rewards, IRewardDataProvider rewardData, RewardOutOfSyncDetectionService outOfSync)
    : BaseRewardHandler<T> where T : IReward
{
    /// <summary>Drawn rewards never count as coming from a container, even if the random reward was in one.</summary>
    protected override List<IReward> Handle(
        T reward, ISeedProvider? seedProvider, ResourceUpdateSource source, FlyingResourceOrigin? flyingResources)
    {
        List<IReward> received = [];
        foreach (var picked in rewardData.PickRewards(reward, seedProvider).PickedRewards)
        {
            outOfSync.AddChestReward(reward.GetRewardId(), picked.MergedSeed, picked.Reward);
            received.AddRange(rewards.GainReward(picked.Reward, seedProvider, ResourceUpdateSource.Undefined, flyingResources));
        }

        return received;
    }
}

sealed class RandomRewardHandler(IRewardService rewards, IRewardDataProvider rewardData, RewardOutOfSyncDetectionService outOfSync)
    : PickedRewardHandler<RandomReward>(rewards, rewardData, outOfSync);

sealed class RandomCardRewardHandler(IRewardService rewards, IRewardDataProvider rewardData, RewardOutOfSyncDetectionService outOfSync)
    : PickedRewardHandler<RandomCardReward>(rewards, rewardData, outOfSync);
