namespace Quorvel.Offline;

/// <summary>
/// The order in which the sections of a save are restored. Units come before resources, because a card of a missing unit would unlock it. Quests come
/// later, to overwrite the progress that restoring the resources has caused.
/// </summary>
public enum RestoreOrder
{
    Player,
    Units,
    DeckUnits,
    Resources,
    Rooms,
    Productions,
    CraftingSpell,
    Inventory,
    Spells,
    ArenaLadder,
    PveLadder,
    TrophyEvent,
    SeasonPass,
    VideoRewards,
    Questlines,
    PoolTasks,
    Tutorials,
}

/// <summary>A feature's part of the save file, bound by the feature's installer. Without a section, the feature's data in the file is preserved.</summary>
public interface IOfflineSaveSection
{
    RestoreOrder Order { get; }

    /// <summary>Writes the feature's members, and no others.</summary>
    void Gather(OfflineSavegame savegame);

    /// <summary>The feature's members may be null.</summary>
    void Restore(OfflineSavegame savegame, SaveRestoration restoration);
}
