using Quorvel.Data;
using Quorvel.Localization;

namespace Quorvel.Shop;

/// <param name="LocalizedPrice">Formatted by the store.</param>
public sealed record PaymentProduct(string LocalizedPrice, long PriceInCents);

/// <summary>A bonus on the next gem purchase, which the player can use once.</summary>
public sealed record ShopOneTimeBonusVO(int Percentage, DateTime ExpireAt);

/// <summary>An offer in the shop.</summary>
public sealed record ShopOfferVO(string OfferId, PaymentProduct PaymentProduct)
{
    public const string FEATURE_MAIN_TYPE_BUNDLE = "feature_main_type_bundle",
        FEATURE_MAIN_TYPE_PACKAGE = "feature_main_type_package",
        FEATURE_MAIN_TYPE_PREMIUM = "feature_main_type_premium";

    /// <summary>The product's ID in the store.</summary>
    public string? ProductId { get; init; }

    /// <summary>Opaque data from the server, passed on to the store.</summary>
    public string Payload { get; init; } = "";

    /// <inheritdoc cref="Payload"/>
    public string Signature { get; init; } = "";

    /// <summary>Also determines the offer's page.</summary>
    public string FeatureMainType { get; init; } = FEATURE_MAIN_TYPE_PREMIUM;

    public string FeatureSubType { get; init; } = "";

    /// <summary>Offers with the same group ID are shown together.</summary>
    public string GroupId { get; init; } = "";
    public IReadOnlyList<IReward> Rewards { get; init; } = [];
    public IReadOnlyList<Requirement> Requirements { get; init; } = [];

    /// <summary><see cref="DateTime.MinValue"/> means that the offer never expires.</summary>
    public DateTime ExpireAt { get; init; }
    public bool IsAlwaysActive { get; init; }
    public bool Popular { get; init; }
    public bool BestDeal { get; init; }
    public int PremiumAmount { get; init; }

    /// <summary>The gems that the same money buys at the smallest offer's rate; 0 if there is nothing to compare with.</summary>
    public int OriginalPremiumAmount { get; init; }

    /// <summary>In percent.</summary>
    public int Bonus { get; init; }

    /// <summary>The index of the picture for the amount; null if it follows from the offer's position.</summary>
    public int? Icon { get; init; }
    public int RemainingPurchases { get; init; }
    public int PurchaseLimit { get; init; }
    public string PurchaseLimitGroup { get; init; } = "";

    /// <summary>The additional gems while the offer's bonus lasts.</summary>
    public int BonusPremiumAmount { get; init; }

    /// <summary>In the server's format.</summary>
    public string BonusPremiumExpireAt { get; init; } = "";

    /// <summary>How much more the offer gives for the money than the smallest one, in percent.</summary>
    public int Degression => OriginalPremiumAmount < 1 ? 0 : (int)MathF.Round((Math.Max(PremiumAmount, 1) / (float)OriginalPremiumAmount - 1) * 100);

    /// <summary>The index of the offer's picture. By default, the last offers get the last pictures, which show the largest amounts.</summary>
    /// <param name="offers">The number of offers in the group.</param>
    public int GetPicture(int pictures, int offers, int place) =>
        Icon is { } icon && icon >= 0 && icon < pictures ? icon : Math.Clamp(place + Math.Min(0, pictures - offers), 0, pictures - 1);

    /// <summary>Gem packs share a name; they are told apart by their amount.</summary>
    public string Name => FeatureMainType == FEATURE_MAIN_TYPE_PREMIUM ? Loca.GetText(LocaKeys.Base.ShopPopup.Gems)
        : Loca.GetShopOfferName(FeatureMainType == FEATURE_MAIN_TYPE_BUNDLE && GroupId.Length > 0 ? GroupId : OfferId);
}

/// <summary>Offers shown together under one heading.</summary>
public sealed record ShopOfferGroup(string GroupId, IReadOnlyList<ShopOfferVO> Offers, ShopOneTimeBonusVO? OneTimeBonus)
{
    /// <summary>Sorted by price, then by expiry date.</summary>
    public static IEnumerable<ShopOfferGroup> Of(IEnumerable<ShopOfferVO> offers, ShopOneTimeBonusVO? oneTimeBonus = null) => offers
        .OrderBy(offer => offer.PaymentProduct.PriceInCents).ThenBy(offer => offer.ExpireAt)
        .GroupBy(offer => offer.GroupId, (id, group) => new ShopOfferGroup(id, [.. group], oneTimeBonus));

    bool HasDifferentBonuses => Offers.Select(offer => offer.Bonus).Distinct().Count() == Offers.Count;
    int LargestBonus => Offers.Max(offer => offer.Bonus);
    DateTime OffersEnd => Offers.Max(offer => offer.ExpireAt);

    /// <summary>The end of the one-time bonus, if it is earlier than that of the offers.</summary>
    public DateTime ExpireAt => OneTimeBonus is { } once && (OffersEnd == default || once.ExpireAt < OffersEnd) ? once.ExpireAt : OffersEnd;

    /// <summary>A bonus shared by all offers of a bundle group is shown here, and not on each offer.</summary>
    public string Badge => OneTimeBonus is { } once ? Loca.GetText(LocaKeys.Base.ShopPopup.OneTimeBonus, [LargestBonus + once.Percentage])
        : OffersEnd == default || LargestBonus == 0 ? ""
        : Loca.GetText(HasDifferentBonuses ? LocaKeys.Base.ShopPopup.SpecialBonusScaling : LocaKeys.Base.ShopPopup.SpecialBonus, [LargestBonus]);

    /// <summary>The percentage shown on the offer itself.</summary>
    public int BonusOf(ShopOfferVO offer) =>
        offer.FeatureMainType == ShopOfferVO.FEATURE_MAIN_TYPE_BUNDLE && !HasDifferentBonuses ? 0 : offer.Bonus + (OneTimeBonus?.Percentage ?? 0);
}
