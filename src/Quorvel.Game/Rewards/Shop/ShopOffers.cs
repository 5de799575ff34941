using Quorvel.Data;
using Quorvel.Localization;

namespace Quorvel.Shop;

/// <param name="LocalizedPrice">As the store writes it.</param>
public sealed record PaymentProduct(string LocalizedPrice, long PriceInCents);

/// <summary>More gems for everybody who buys now, once.</summary>
public sealed record ShopOneTimeBonusVO(int Percentage, DateTime ExpireAt);

/// <summary>Something that can be bought.</summary>
public sealed record ShopOfferVO(string OfferId, PaymentProduct PaymentProduct)
{
    public const string FEATURE_MAIN_TYPE_BUNDLE = "feature_main_type_bundle",
        FEATURE_MAIN_TYPE_PACKAGE = "feature_main_type_package",
        FEATURE_MAIN_TYPE_PREMIUM = "feature_main_type_premium";

    /// <summary>Under which the store knows it.</summary>
    public string? ProductId { get; init; }

    /// <summary>The server's, for the store: goes through as it came.</summary>
    public string Payload { get; init; } = "";

    /// <inheritdoc cref="Payload"/>
    public string Signature { get; init; } = "";

    /// <summary>Also the page on which it stands.</summary>
    public string FeatureMainType { get; init; } = FEATURE_MAIN_TYPE_PREMIUM;

    public string FeatureSubType { get; init; } = "";

    /// <summary>Offers of one group stand together.</summary>
    public string GroupId { get; init; } = "";
    public IReadOnlyList<IReward> Rewards { get; init; } = [];
    public IReadOnlyList<Requirement> Requirements { get; init; } = [];

    /// <summary><see cref="DateTime.MinValue"/>: for good.</summary>
    public DateTime ExpireAt { get; init; }
    public bool IsAlwaysActive { get; init; }
    public bool Popular { get; init; }
    public bool BestDeal { get; init; }
    public int PremiumAmount { get; init; }

    /// <summary>What the same money brings at the smallest offer; 0: nothing to compare with.</summary>
    public int OriginalPremiumAmount { get; init; }

    /// <summary>Percent.</summary>
    public int Bonus { get; init; }

    /// <summary>Which of the view's pictures shows the amount. None: its place decides.</summary>
    public int? Icon { get; init; }
    public int RemainingPurchases { get; init; }
    public int PurchaseLimit { get; init; }
    public string PurchaseLimitGroup { get; init; } = "";

    /// <summary>Gems that come on top while the bonus of this offer lasts.</summary>
    public int BonusPremiumAmount { get; init; }

    /// <summary>As the server writes it.</summary>
    public string BonusPremiumExpireAt { get; init; } = "";

    /// <summary>Percent that it brings more than the smallest offer.</summary>
    public int Degression => OriginalPremiumAmount < 1 ? 0 : (int)MathF.Round((Math.Max(PremiumAmount, 1) / (float)OriginalPremiumAmount - 1) * 100);

    /// <summary>The last offers get the pictures of the largest amounts, also where there are more offers than pictures.</summary>
    /// <param name="offers">How many there are in its group.</param>
    public int GetPicture(int pictures, int offers, int place) =>
        Icon is { } icon && icon >= 0 && icon < pictures ? icon : Math.Clamp(place + Math.Min(0, pictures - offers), 0, pictures - 1);

    /// <summary>Gems go by their amount and have no name of their own.</summary>
    public string Name => FeatureMainType == FEATURE_MAIN_TYPE_PREMIUM ? Loca.GetText(LocaKeys.Base.ShopPopup.Gems)
        : Loca.GetShopOfferName(FeatureMainType == FEATURE_MAIN_TYPE_BUNDLE && GroupId.Length > 0 ? GroupId : OfferId);
}

/// <summary>Offers that stand together under one heading.</summary>
public sealed record ShopOfferGroup(string GroupId, IReadOnlyList<ShopOfferVO> Offers, ShopOneTimeBonusVO? OneTimeBonus)
{
    /// <summary>The cheapest first, and of equal ones that which ends first.</summary>
    public static IEnumerable<ShopOfferGroup> Of(IEnumerable<ShopOfferVO> offers, ShopOneTimeBonusVO? oneTimeBonus = null) => offers
        .OrderBy(offer => offer.PaymentProduct.PriceInCents).ThenBy(offer => offer.ExpireAt)
        .GroupBy(offer => offer.GroupId, (id, group) => new ShopOfferGroup(id, [.. group], oneTimeBonus));

    bool HasDifferentBonuses => Offers.Select(offer => offer.Bonus).Distinct().Count() == Offers.Count;
    int LargestBonus => Offers.Max(offer => offer.Bonus);
    DateTime OffersEnd => Offers.Max(offer => offer.ExpireAt);

    /// <summary>The one-time bonus may be over before.</summary>
    public DateTime ExpireAt => OneTimeBonus is { } once && (OffersEnd == default || once.ExpireAt < OffersEnd) ? once.ExpireAt : OffersEnd;

    /// <summary>A bonus that all offers of the group share stands over the group, not on each offer.</summary>
    public string Badge => OneTimeBonus is { } once ? Loca.GetText(LocaKeys.Base.ShopPopup.OneTimeBonus, [LargestBonus + once.Percentage])
        : OffersEnd == default ? ""
        : Loca.GetText(HasDifferentBonuses ? LocaKeys.Base.ShopPopup.SpecialBonusScaling : LocaKeys.Base.ShopPopup.SpecialBonus, [LargestBonus]);

    /// <summary>Percent, as written on the offer itself.</summary>
    public int BonusOf(ShopOfferVO offer) =>
        offer.FeatureMainType == ShopOfferVO.FEATURE_MAIN_TYPE_BUNDLE && !HasDifferentBonuses ? 0 : offer.Bonus + (OneTimeBonus?.Percentage ?? 0);
}
