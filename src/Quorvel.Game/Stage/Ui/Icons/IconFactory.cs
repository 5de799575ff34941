using System.Collections;
using System.Globalization;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Finds the icon of anything in the game. A missing icon is logged as a warning and gives null.</summary>
public sealed class IconFactory(ISpriteProvider sprites)
{
    const string QuestType = "quest";
    const string DefaultStat = "default";

    readonly HashSet<(string, SpriteCategories)> missing = [];

    public Sprite? GetIconByName(string name, SpriteCategories category, bool addPrefix)
    {
        if (addPrefix)
            name = UiConstants.IconPrefix + name;
        var sprite = sprites.GetSprite(name, category.ToString());
        if (sprite is null && missing.Add((name, category)))
            CoreLogger.Warning(LoggerGame.Game_Ui, $"Icon {name} could not be found for category {category}");
        return sprite;
    }

    public Sprite? GetIconByPath(string path, SpriteCategories category) =>
        GetIconByName(Path.GetFileNameWithoutExtension(path), category, addPrefix: false);

    Sprite? Get(string name, SpriteCategories category) => GetIconByName(name, category, addPrefix: true);

    public Sprite? GetResourceIcon(ResourceDefinition resource) => GetResourceIcon(resource.DefinitionId, resource.ResourceType);

    /// <summary>Unit cards get the icon of their unit.</summary>
    public Sprite? GetResourceIcon(string definitionId, string resourceType) =>
        Get(definitionId, resourceType == ResourceDefinition.UnitCardType ? SpriteCategories.Units : SpriteCategories.Resources);

    /// <summary>The name for rich texts, where icons have no prefix.</summary>
    public static string GetResourceIconName(string definitionId) => definitionId;

    /// <inheritdoc cref="GetResourceIconName"/>
    public static string GetUnitIconName(string unitId) => unitId;

    public Sprite? GetUnitIcon(string unitId) => Get(unitId, SpriteCategories.Units);
    public Sprite? GetUnitIcon(UnitDefinition unit) => GetUnitIcon(unit.DefinitionId);

    /// <summary>The hero's full figure, or its icon if the figures are not loaded.</summary>
    public Sprite? GetUnitFigure(string unitId) =>
        GetSpriteCount(SpriteCategories.UnitCards) > 0 ? Get(unitId, SpriteCategories.UnitCards) : GetUnitIcon(unitId);

    public Sprite? GetQuestTypeUnlockIcon() => GetFeatureIcon(QuestType);
    public Sprite? GetFeatureIcon(string featureId) => Get(featureId, SpriteCategories.Features);

    public Sprite? GetFeatureIcon(UnlockableFeatureConstant feature) =>
        Get("feature_" + (Enum.GetName(feature) ?? "").ToLower(CultureInfo.InvariantCulture), SpriteCategories.Features);

    public Sprite? GetLootContainerIcon(LootContainerReward reward) => Get(reward.GetAssetName(), SpriteCategories.LootContainer);
    public Sprite? GetSpellIcon(SpellDefinition spell) => Get(spell.DefinitionId, SpriteCategories.Spells);

    public Sprite? GetRandomCardIcon(UnitRarity rarity) =>
        Get("unit_cards_" + rarity.ToString().ToLower(CultureInfo.InvariantCulture), SpriteCategories.Resources);

    public Sprite? GetMonsterIcon(string monsterId) => Get(monsterId, SpriteCategories.Monsters);
    public Sprite? GetHeroPortrait(string heroId) => Get(heroId, SpriteCategories.Heroes);
    public Sprite? GetPowerUpIcon(string powerUpId) => Get(powerUpId, SpriteCategories.PowerUps);
    public Sprite? GetInventoryItemIcon(InventoryItemDefinition item) => Get("item_" + item.DefinitionId, SpriteCategories.Inventory);
    public Sprite? GetResourcePackIcon(string definitionId) => Get($"item_{definitionId}_Bundle", SpriteCategories.Resources);

    public Sprite? GetUnitStatIcon(string statName) =>
        Get(statName, SpriteCategories.UnitStats) ?? Get(DefaultStat, SpriteCategories.UnitStats);

    public Sprite? GetSocialLoginProviderIcon(string provider) =>
        Get(provider is "Apple" or "GameCenter" ? "apple_game_center_logo" : "google_play_games_logo", SpriteCategories.Social);

    public Sprite? GetPlayerPortrait(int portraitId) =>
        GetIconByName(string.Create(CultureInfo.InvariantCulture, $"PlayerIcon_{portraitId}"), SpriteCategories.PlayerIcons, addPrefix: false);

    public Sprite? GetAllianceIcon(int index) => GetAlliancePicture("alliance_icon", index);
    public Sprite? GetAllianceCrest(int index) => GetAlliancePicture("alliance_crest", index);
    public Sprite? GetRoleIcon(string roleDefinitionId) => Get("role_" + roleDefinitionId, SpriteCategories.Alliances);

    Sprite? GetAlliancePicture(string kind, int index) =>
        GetIconByName(string.Create(CultureInfo.InvariantCulture, $"{kind}_{index}"), SpriteCategories.Alliances, addPrefix: false);

    public bool IsValidPortraitId(int portraitId) => portraitId >= 0 && portraitId < GetSpriteCount(SpriteCategories.PlayerIcons);

    /// <summary>Derives the portrait from the name, so that a name has the same one everywhere.</summary>
    public int GetBotPortraitId(string name)
    {
        int seed = 0;
        foreach (char letter in name)
            seed = unchecked(seed + letter);
        return PseudoRandom.GetIntInRange(seed, 0, GetSpriteCount(SpriteCategories.PlayerIcons));
    }

    // These pictures do not exist yet.
    public Sprite GetQuestGiverPortrait(string questGiverId) => throw new NotImplementedException("GetQuestGiverPortrait not implemented");
    public Sprite GetQuestGiverFullbody(string questGiverId) => throw new NotImplementedException("QuestGiverFullbody not implemented");
    public Sprite GetShopBackground(string assetId) => throw new NotImplementedException("GetShopBackground not implemented");
    public Sprite GetAnnouncementBanner(string assetId) => throw new NotImplementedException("Get Announcement Banner not implemented");

    /// <summary>The rich-text tag of an icon.</summary>
    public static string GetInlineIcon(string iconName) => string.Format(CultureInfo.InvariantCulture, UiConstants.InlineIconFormat, iconName);

    public int GetSpriteCount(SpriteCategories category) => sprites.GetSpriteCount(category.ToString());
    public IEnumerator PreloadIconsOfType(SpriteCategories category) => sprites.PreloadSpriteType(category.ToString());
    public void ReleaseIconsOfType(SpriteCategories category) => sprites.ReleaseSpriteType(category.ToString());
}
