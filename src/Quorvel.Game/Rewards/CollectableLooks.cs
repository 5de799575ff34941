using System.Globalization;
using Quorvel.Assets;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Rooms;
using Quorvel.Ui;
using static Quorvel.Localization.LocaKeys;

namespace Quorvel.Rewards;

/// <summary>How a card presents an item.</summary>
/// <param name="Description">Empty for items without an info popup.</param>
/// <param name="Amount">Empty for single items.</param>
/// <param name="Worth">The rarity that sets the card's colour. Items without a rarity have one, too.</param>
/// <param name="Headline">The announcement of a newly unlocked castle feature; otherwise empty.</param>
/// <param name="UnitId">The hero whose colours the card has; null for anything else.</param>
public readonly record struct CollectableLook(
    Sprite? Icon, string Title, string Description, string Amount = "", UnitRarity Worth = UnitRarity.Common, string Headline = "",
    string? UnitId = null);

/// <summary>Provides the names, descriptions and icons of everything the player can receive. New reward types must be added here.</summary>
public sealed class CollectableLooks(IconFactory icons, IRewardDataProvider rewards, IGameDefinitionDataProvider definitions)
{
    const string Basket = "woodenChest";

    public Sprite? GetRewardIcon(IReward reward) => Of(reward).Icon;

    public CollectableLook Of(CollectableUiData thing) => thing switch
    {
        { Reward: { } reward } => Of(reward),
        { UnitDefinition: { } unit } => Of(unit),
        { SpellDefinition: { } spell } => Of(spell),
        { PowerUpDefinition: { } powerUp } => Of(powerUp),
        { RoomDefinition: { } room } => Of(room),
        { QuestType: not null } => OfQuests(),
        { ResourceVO: { Definition: not null } resource } => Of(resource),
        { ResourceDefinition: { } resource } => Of(new ResourceVO(resource, 0)),
        _ => default,
    };

    public CollectableLook Of(IReward reward) => reward switch
    {
        // Larger amounts of some resources have a larger picture.
        ResourceReward resource when resource.GetAssetId() is { Length: > 0 } picture =>
            Of(resource.GetResourceVO()) with { Icon = icons.GetResourceIcon(picture, resource.Resource.ResourceType) },
        ResourceReward resource => Of(resource.GetResourceVO()),
        SpellReward spell => Of(spell.SpellDefinition) with { Amount = NumberLocalization.ToStackCount(spell.Amount) },
        UnlockSpellReward spell => Of(spell.SpellDefinition),
        UnlockPowerUpReward powerUp => Of(powerUp.PowerupDefinition),
        UnlockRoomReward room => Of(room.RoomDefinition),
        UnlockQuestTypeReward => OfQuests(),
        RandomCardReward cards => new(
            icons.GetRandomCardIcon(cards.Rarity),
            GetRarityName(cards.Rarity, cards.Amount),
            Loca.GetText(Base.RewardInfoPopup.RandomCardRewardDescription, [cards.Amount]),
            NumberLocalization.ToStackCount(cards.Amount),
            cards.Rarity),
        // The result is certain, so show it directly.
        RandomReward { CanBePicked: true } random when random.GetRewardsWithChances() is [var (only, _)] && !RewardHelpers.IsCollectionReward(only) => Of(only),
        RandomReward => Named(reward, icons.GetIconByName("unit_cards_random", SpriteCategories.Shared, addPrefix: true), UnitRarity.Epic),
        LootContainerReward basket => Named(reward, icons.GetLootContainerIcon(basket), GetWorth(basket.GetAssetName())),
        UnlockMilestoneReward milestone => new(
            icons.GetIconByName(milestone.MilestoneId, SpriteCategories.Arena, addPrefix: true),
            Loca.GetText($"{Features.Ladder.ArenaLadder.ArenaLadderKey}.{milestone.MilestoneId}_name"),
            Description: ""),
        InventoryItemReward item => new(
            icons.GetInventoryItemIcon(item.InventoryItem), Loca.GetInventoryItemName(item.InventoryItem.DefinitionId), Description: "",
            NumberLocalization.ToStackCount(item.Amount)),
        UnlockFeatureReward feature => new(icons.GetFeatureIcon(feature.Feature), Loca.GetFeatureName(feature.Feature.ToString()), Description: ""),
        ActivateShopOfferReward offer => new(icons.GetIconByName(Basket, SpriteCategories.LootContainer, addPrefix: true), Loca.GetShopOfferName(offer.OfferId), Description: ""),
        _ => throw new ArgumentException($"Reward with type {reward.GetType().Name} is not supported."),
    };

    CollectableLook Named(IReward reward, Sprite? icon, UnitRarity worth) =>
        new(icon, rewards.GetNameTranslation(reward)!, rewards.GetDescriptionTranslation(reward)!, Worth: worth);

    CollectableLook Of(ResourceVO resource)
    {
        var id = resource.Definition.DefinitionId;
        if (definitions.Exists<UnitDefinition>(id))
            return Of(definitions.Get<UnitDefinition>(id)) with { Amount = resource.Amount == 0 ? "" : NumberLocalization.ToStackCount(resource.Amount) };
        return new(
            icons.GetResourceIcon(resource.Definition),
            resource.Definition.GetLocalizedName(resource.Amount),
            resource.Definition.GetLocalizedDescription(),
            resource.Amount == 0 ? "" : resource.Amount.ToString(CultureInfo.CurrentCulture),
            GetWorth(id));
    }

    CollectableLook Of(UnitDefinition unit) =>
        new(icons.GetUnitFigure(unit.DefinitionId), unit.GetLocalizedName(), unit.GetLocalizedDescription(), Worth: unit.Rarity, UnitId: unit.DefinitionId);

    /// <summary><see cref="SpellRarity"/> matches <see cref="UnitRarity"/>, but lacks the last value.</summary>
    CollectableLook Of(SpellDefinition spell) =>
        new(icons.GetSpellIcon(spell), spell.GetLocalizedName(), spell.GetLocalizedDescription(), Worth: (UnitRarity)spell.SpellRarity);

    CollectableLook Of(PowerUpDefinition powerUp) =>
        new(icons.GetPowerUpIcon(powerUp.DefinitionId), powerUp.GetLocalizedName(), powerUp.GetLocalizedDescription(1), Worth: UnitRarity.Rare);

    CollectableLook Of(RoomDefinition room) => new(
        icons.GetFeatureIcon(room.DefinitionId),
        room.GetLocalizedName(),
        room.GetLocalizedDescription(),
        Worth: UnitRarity.Legendary,
        Headline: room.GetLocalizedHeadline());

    CollectableLook OfQuests() => new(
        icons.GetQuestTypeUnlockIcon(),
        Loca.GetText(Features.Quests.UnlockQuestReward.Title),
        Loca.GetText(Features.Quests.UnlockQuestReward.Description),
        Worth: UnitRarity.Legendary,
        Headline: Loca.GetText(Features.Quests.UnlockQuestReward.Headline));

    public static string GetRarityName(UnitRarity rarity, long cards) => Loca.GetText(
        $"{Features.Resources.Rarities.RaritiesKey}.card_{rarity.ToString().ToLower(CultureInfo.InvariantCulture)}", unchecked((int)cards));

    static UnitRarity GetWorth(string id) => id switch
    {
        "elixir" or "oakChest" => UnitRarity.Rare,
        ResourceIds.Premium or "silverChest" or "steelChest" => UnitRarity.Epic,
        "legendaryChest" or "leaderboardChest" => UnitRarity.Legendary,
        _ => UnitRarity.Common,
    };
}
