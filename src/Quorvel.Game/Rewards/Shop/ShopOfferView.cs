using System.Numerics;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Shop;

/// <summary>A heading with a group of offers. Named groups also show a character that advertises them.</summary>
public sealed class ShopOfferGroupView : Component
{
    const string UsualCharacter = "unit_trickster", UsualBackground = "illu_battle_pass_doughnuts";
    const float SecondsBetweenOffers = 0.05f;

    /// <summary>A card has room for two rows of rewards, and grows with each additional row.</summary>
    const int RewardsPerRow = 2, RowsOfCard = 2;
    const float RowHeight = 106;

    [Authored] SceneObject head = null!;
    [Authored] Text titleText = null!;
    [Authored] SceneObject limitedBadgeContainer = null!;
    [Authored] Text limitedBadgeLabelText = null!;
    [Authored] CountdownText limitedBadgeCountdownText = null!;
    [Authored] SceneObject teaser = null!;
    [Authored] LoadedPicture background = null!;
    [Authored] AnimatedIconView character = null!;
    [Authored] RowList offers = null!;
    [Authored] GridGroup cards = null!;

    [Inject] readonly IGameDefinitionDataProvider definitions = null!;

    Vector2 cardSize;

    protected override void OnCreated() => cardSize = cards.CellSize;

    internal void Show(ShopOfferGroup group)
    {
        // A group without a name or time limit needs no heading: it would only repeat the tab's label.
        head.SetActive(group.GroupId.Length > 0 || group.ExpireAt != default);
        titleText.Content = group.GroupId.Length > 0 ? Loca.GetShopOfferName(group.GroupId) : Loca.GetText(group.Offers[0].FeatureMainType switch
        {
            ShopOfferVO.FEATURE_MAIN_TYPE_PREMIUM => LocaKeys.Base.ShopPopup.Gems,
            ShopOfferVO.FEATURE_MAIN_TYPE_PACKAGE => LocaKeys.Base.ShopPopup.Packages,
            _ => LocaKeys.Base.ShopPopup.Bundles,
        });
        limitedBadgeLabelText.Content = group.Badge;
        limitedBadgeContainer.SetActive(group.ExpireAt != default);
        if (group.ExpireAt != default)
            limitedBadgeCountdownText.SetEndTimeAndStartCountdown(group.ExpireAt);

        teaser.SetActive(group.GroupId.Length > 0);
        if (group.GroupId.Length > 0)
            ShowTeaser(definitions.GetOrCreate<ShopOfferGroupDefinition>(group.GroupId));

        int rows = (group.Offers.Max(offer => offer.Rewards.Count) + RewardsPerRow - 1) / RewardsPerRow;
        cards.CellSize = cardSize + new Vector2(0, RowHeight * Math.Max(0, rows - RowsOfCard));
        int place = 0;
        offers.Show<ShopOfferView, ShopOfferVO>(group.Offers, (view, offer) => view.SetProduct(offer, group, place++));
        AppearInTurn.Play(offers.Transform, SecondsBetweenOffers);
    }

    void ShowTeaser(ShopOfferGroupDefinition definition)
    {
        background.Show(definition.Background.Length > 0 ? definition.Background : UsualBackground);
        character.LoadAndPlayUnit(
            definitions.Exists<UnitDefinition>(definition.QuestGiver) ? definition.QuestGiver : UsualCharacter, Animations.UnitAnimations.Idle, showBackground: false);
    }
}

/// <summary>An offer with its contents and price.</summary>
public sealed class ShopOfferView : Component
{
    /// <summary>In the order of <see cref="UnitRarity"/>.</summary>
    [Authored] ImageStateSelector frame = null!;
    [Authored] Text offerNameText = null!;
    [Authored] Text priceText = null!;
    [Authored] Text packageRemainingText = null!;
    [Authored] CountdownText limitedBadgeCountdownText = null!;
    [Authored] Text originalPremiumAmountText = null!;

    /// <summary>Gem packs show a picture; other offers show their rewards.</summary>
    [Authored] Image amountImage = null!;
    [Authored] Sprite[] amountImages = [];

    /// <summary>The frame colour for each picture. Other offers use the colour of their most valuable reward.</summary>
    [Authored] UnitRarity[] amountWorths = [];
    [Authored] RowList rewards = null!;

    /// <summary>Shown larger when it is the offer's only reward.</summary>
    [Authored] CollectableView onlyReward = null!;

    [Authored] SceneObject badgeContainer = null!;
    [Authored] Text badgeText = null!;
    [Authored] SceneObject bonusBadgeContainer = null!;
    [Authored] Text bonusBadgeText = null!;

    /// <summary>A spacer that keeps the name clear of the bonus badge.</summary>
    [Authored] SceneObject roomForBonus = null!;

    [Inject] readonly IShopServiceHandler shop = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly CollectableLooks looks = null!;

    ShopOfferVO offer = null!;

    /// <param name="place">The index within the group.</param>
    internal void SetProduct(ShopOfferVO shown, ShopOfferGroup group, int place)
    {
        offer = shown;
        bool isPremium = offer.FeatureMainType == ShopOfferVO.FEATURE_MAIN_TYPE_PREMIUM;
        offerNameText.Content = isPremium ? NumberLocalization.ToSimpleValue(offer.PremiumAmount) : Loca.GetShopOfferName(offer.OfferId);
        priceText.Content = offer.PaymentProduct.LocalizedPrice;
        originalPremiumAmountText.Owner.SetActive(isPremium && offer.Degression > 0);
        originalPremiumAmountText.SetSimpleValue(offer.OriginalPremiumAmount);

        packageRemainingText.Owner.SetActive(offer.RemainingPurchases > 0);
        packageRemainingText.Content = Loca.GetText(LocaKeys.Base.ShopPopup.RemainingPackages, [offer.RemainingPurchases]);
        limitedBadgeCountdownText.Owner.SetActive(offer.ExpireAt != default);
        if (offer.ExpireAt != default)
            limitedBadgeCountdownText.SetEndTimeAndStartCountdown(offer.ExpireAt);

        ShowContent(isPremium, group.Offers.Count, place);
        ShowBadges(group.BonusOf(offer));
    }

    void ShowContent(bool isPremium, int offers, int place)
    {
        amountImage.Owner.SetActive(isPremium);
        int picture = offer.GetPicture(amountImages.Length, offers, place);
        amountImage.Sprite = amountImages[picture];
        frame.SetState((int)(isPremium ? amountWorths[picture] : offer.Rewards.Select(reward => looks.Of(reward).Worth).DefaultIfEmpty().Max()));

        bool isSingle = !isPremium && offer.Rewards.Count == 1;
        onlyReward.Owner.SetActive(isSingle);
        if (isSingle)
            onlyReward.ShowReward(offer.Rewards[0]);
        rewards.Show<CollectableView, IReward>(isPremium || isSingle ? [] : offer.Rewards, (view, reward) => view.ShowReward(reward));
    }

    void ShowBadges(int bonus)
    {
        string badge = offer.Popular ? LocaKeys.Base.ShopPopup.Popular
            : offer.BestDeal ? LocaKeys.Base.ShopPopup.BestDeal
            : offer.ExpireAt != default ? LocaKeys.Base.ShopPopup.SpecialOffer : "";
        badgeContainer.SetActive(badge.Length > 0);
        if (badge.Length > 0)
            badgeText.Content = Loca.GetText(badge);

        // A current bonus takes precedence over the discount for larger amounts.
        int percent = bonus > 0 ? bonus : offer.Degression;
        bonusBadgeContainer.SetActive(percent > 0);
        roomForBonus.SetActive(percent > 0);
        bonusBadgeText.Content = Loca.GetText(LocaKeys.Base.ShopPopup.BonusFormat, [percent]);
    }

    [AuthoredAction] public void Buy() => shop.Buy(offer);
    [AuthoredAction] public void ShowInfo() => ui.Open(new ShopConfirmationPopupUiData(offer));
}
