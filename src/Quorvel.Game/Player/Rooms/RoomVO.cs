using Quorvel.Data;

namespace Quorvel.Rooms;

/// <summary>An unlocked room of the player's castle.</summary>
public sealed class RoomVO(RoomDefinition definition, int level)
{
    public RoomDefinition Definition { get; } = definition;
    public string DefinitionId => Definition.DefinitionId;
    public int Level { get; set; } = level;

    public RoomLevelData? GetCurrentLevelData() => Definition.GetRoomLevel(Level);
}
