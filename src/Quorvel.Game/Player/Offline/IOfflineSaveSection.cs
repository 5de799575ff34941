namespace Quorvel.Offline;

/// <summary>
/// When a part of the save goes back into the game. The order matters: cards of a unit count only if the unit is there, and what resources
/// stir in quests is put right by the quests' own progress.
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

/// <summary>
/// What one feature keeps in the save file. Bound by the feature's installer; without it, what the file holds of the feature stays.
/// </summary>
public interface IOfflineSaveSection
{
    RestoreOrder Order { get; }

    /// <summary>Writes the feature's members, and only these.</summary>
    void Gather(OfflineSavegame savegame);

    /// <summary>May find its members null.</summary>
    void Restore(OfflineSavegame savegame, SaveRestoration restoration);
}
