using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Records;
using Quorvel.Shop;

namespace Quorvel.Online;

sealed class ShopProtoHandler(
    ServerShopModel shop, IShopServiceHandler store, RewardConverterService rewards, IMessageHubService messageHub) : BaseProtoHandler<ShopDto>
{
    protected override void Handle(ShopDto message, bool isSocketPush)
    {
        shop.UpdateShop(
            message.Pages.ToDictionary(page => page.Id!, page => page.Offers.ConvertAll(Convert)), [.. message.ProductIds], Convert(message.OneTimeBonus));

        // The store knows the prices.
        store.UpdateShop(shop.ShopOfferPages, shop.GetAllProductIdentifiers(), shop.OneTimeBonus);
        messageHub.Publish(new ShopServiceMessages.ShopOffersUpdatedMessage());
    }

    static ShopOneTimeBonusVO? Convert(OneTimeBonusDto? record) => record is null ? null : new(record.Percent, record.ExpiresAt);

    /// <summary>The price stays empty: the store provides it by the product's id.</summary>
    ShopOfferVO Convert(ShopOfferDto record)
    {
        var contents = rewards.GetConvertedRewards(record.Rewards);
        return new(record.OfferId!, new PaymentProduct("", 0))
        {
            ProductId = record.ProductId ?? "",
            Payload = record.Payload ?? "",
            Signature = record.Signature ?? "",
            FeatureMainType = record.FeatureMainType ?? "",
            FeatureSubType = record.FeatureSubType ?? "",
            GroupId = record.GroupId ?? "",
            Rewards = contents,
            Requirements = RequirementConverterService.ConvertRequirements(record.Requirements),
            ExpireAt = record.ExpiresAt,
            IsAlwaysActive = record.AlwaysActive,
            Popular = record.Popular,
            BestDeal = record.BestDeal,
            PremiumAmount = GetPremiumAmount(contents),
            OriginalPremiumAmount = record.OriginalPremiumAmount,
            Bonus = record.Bonus,
            Icon = int.TryParse(record.Icon, out int icon) ? icon : null,
            RemainingPurchases = record.PurchasesLeft,
            PurchaseLimit = record.PurchasesLimit,
            PurchaseLimitGroup = record.PurchasesLimitGroup ?? "",
            BonusPremiumAmount = record.ActiveBonus?.BonusAmount ?? 0,
            BonusPremiumExpireAt = record.ActiveBonus?.ExpiresAtFormatted ?? "",
        };
    }

    static int GetPremiumAmount(List<IReward> rewards) =>
        (int)rewards.Where(ResourceReward.IsPremiumReward).Sum(reward => ((ResourceReward)reward).Amount);
}

/// <summary>Grants the gems listed in the offer, as they were paid for, and everything else as the server tells.</summary>
sealed class ShopPurchasedProtoHandler(
    IShopDataProvider shop, RewardConverterService converter, IRewardService rewards, IMessageHubService messageHub) : BaseProtoHandler<ShopPurchasedDto>
{
    protected override void Handle(ShopPurchasedDto message, bool isSocketPush)
    {
        if (shop.GetShopOfferByOfferId(message.OfferId) is not { } offer)
        {
            CoreLogger.Error(LoggerGame.Game_Error, $"Couldn't find shop offer data for purchased product {message.OfferId}.");
            return;
        }

        List<IReward> received = [.. offer.Rewards.Where(ResourceReward.IsPremiumReward), .. converter.GetConvertedRewards(message.ReceivedRewards)];
        rewards.GainRewards(received, seedProvider: null, flyingResources: null);
        messageHub.Publish(new ShopServiceMessages.OfferPurchased(offer, received));
    }
}

sealed class ShopContentChangedProtoHandler(ServerShopModel shop) : BaseProtoHandler<ShopContentChangedDto>
{
    protected override void Handle(ShopContentChangedDto message, bool isSocketPush) => shop.RequestShop();
}
