namespace Quorvel.Data;

/// <summary>A room of the castle.</summary>
public sealed class RoomDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    List<RoomLevelData> levels = [];

    /// <summary>The levels come sorted, level 1 first.</summary>
    public void Update(List<RoomLevelData> levels) => this.levels = levels;

    /// <summary>None for a level that the room does not have.</summary>
    public RoomLevelData? GetRoomLevel(int level) => level >= 1 && level <= levels.Count ? levels[level - 1] : null;
}

/// <param name="RequiredTrophyAmount">The trophies from which on the level can be had; for level 1, those that unlock the room.</param>
public sealed record RoomLevelData(
    int Level,
    int RequiredTrophyAmount,
    TimeSpan UpgradeDuration,
    IReadOnlyList<ResourceVO> UpgradeCosts,
    string RoomAssetId,
    string AccessoriesAssetId,
    IReadOnlyDictionary<string, float> Variables)
{
    /// <summary>Costs neither resources nor time, so it comes with the trophies alone.</summary>
    public bool IsInstantUnlock => UpgradeCosts.Count == 0 && UpgradeDuration == TimeSpan.Zero;
}
