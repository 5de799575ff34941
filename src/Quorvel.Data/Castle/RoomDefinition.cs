namespace Quorvel.Data;

/// <summary>A room of the castle.</summary>
public sealed class RoomDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    List<RoomLevelData> levels = [];

    /// <summary>The levels must be sorted, starting with level 1.</summary>
    public void Update(List<RoomLevelData> levels) => this.levels = levels;

    /// <summary>Null if the room doesn't have that level.</summary>
    public RoomLevelData? GetRoomLevel(int level) => level >= 1 && level <= levels.Count ? levels[level - 1] : null;
}

/// <param name="RequiredTrophyAmount">The trophies required for the level; for level 1, those that unlock the room.</param>
public sealed record RoomLevelData(
    int Level,
    int RequiredTrophyAmount,
    TimeSpan UpgradeDuration,
    IReadOnlyList<ResourceVO> UpgradeCosts,
    string RoomAssetId,
    string AccessoriesAssetId,
    IReadOnlyDictionary<string, float> Variables)
{
    /// <summary>Costs neither resources nor time, so the trophies alone unlock it.</summary>
    public bool IsInstantUnlock => UpgradeCosts.Count == 0 && UpgradeDuration == TimeSpan.Zero;
}
