using Quorvel.Assets;
using Quorvel.Data;

namespace Quorvel.Ui;

/// <summary>Names the icon of a task, without loading it.</summary>
public readonly record struct TaskIcon(string SpriteId, string Category)
{
    public static readonly TaskIcon
        DefaultIcon = ("icon_default", SpriteCategories.UnitStats),
        ManaIcon = ("icon_mana", SpriteCategories.Battle),
        WinRateIcon = ("icon_win_rate", SpriteCategories.Battle),
        DamageIcon = ("icon_damage", SpriteCategories.UnitStats),
        UpgradeIcon = ("icon_arrow_upgrade_green", SpriteCategories.Shared),
        CriticalStrikeIcon = ("icon_critical_strike", SpriteCategories.Shared),
        ChestIcon = ("icon_chest", SpriteCategories.Shared),
        ReachArenaIcon = ("icon_quest_reach_arena", SpriteCategories.Shared),
        AnySpellIcon = ("icon_spells", SpriteCategories.Features),
        CraftSpellIcon = ("icon_room_crafting", SpriteCategories.Features),
        AnyMonsterIcon = ("icon_enemy_normal", SpriteCategories.Shared),
        AnyUnitIcon = ("icon_unit", SpriteCategories.Shared),
        AnyPowerUpIcon = ("icon_power_ups", SpriteCategories.Features),
        UnitMergeIcon = ("icon_merge_units", SpriteCategories.Shared),
        UnitManaLevelIcon = ("icon_unit_mana_level", SpriteCategories.Shared),
        BattleIcon = ("icon_main_menu_battle", SpriteCategories.Shared),
        BattleVictoryIcon = ("icon_battle_victory", SpriteCategories.Shared),
        QuestIcon = ("icon_quests", SpriteCategories.Shared),
        FrenzyModeIcon = ("icon_frenzy_mode", SpriteCategories.Shared);

    public static implicit operator TaskIcon((string SpriteId, SpriteCategories Category) icon) => new(icon.SpriteId, icon.Category.ToString());

    public static TaskIcon UnitIcon(string unitId) => (UiConstants.IconPrefix + unitId, SpriteCategories.Units);
    public static TaskIcon ResourceIcon(string resourceId) => (UiConstants.IconPrefix + resourceId, SpriteCategories.Resources);
    public static TaskIcon ResourceTypeIcon(string? resourceType) =>
        resourceType == ResourceDefinition.UnitCardType ? ("icon_unit_cards_random", SpriteCategories.Shared) : DefaultIcon;

    public static TaskIcon MonsterIcon(string monsterId) => (UiConstants.IconPrefix + monsterId, SpriteCategories.Monsters);
    public static TaskIcon MonsterCategoryIcon(MonsterCategory category) => category switch
    {
        MonsterCategory.Regular => ("icon_enemy_normal", SpriteCategories.Shared),
        MonsterCategory.Fast => ("icon_enemy_fast", SpriteCategories.Shared),
        MonsterCategory.MiniBoss => ("icon_boss_mini", SpriteCategories.Shared),
        MonsterCategory.Boss => ("icon_boss_any", SpriteCategories.Shared),
        _ => DefaultIcon,
    };

    public static TaskIcon SpellIcon(string spellId) => (UiConstants.IconPrefix + spellId, SpriteCategories.Spells);
    public static TaskIcon PowerUpIcon(string powerUpId) => (UiConstants.IconPrefix + powerUpId, SpriteCategories.PowerUps);
    public static TaskIcon KitchenRoomIcon(string roomId) => roomId switch
    {
        "room_garrison" => ("icon_kitchen_table", SpriteCategories.Shared),
        "room_crafting" => ("icon_kitchen_oven", SpriteCategories.Shared),
        _ => DefaultIcon,
    };
}
