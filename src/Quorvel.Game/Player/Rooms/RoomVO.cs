using Quorvel.Data;

namespace Quorvel.Rooms;

/// <summary>A room of the player's castle. There is none before it is unlocked.</summary>
public sealed class RoomVO(RoomDefinition definition, int level)
{
    public RoomDefinition Definition { get; } = definition;
    public string DefinitionId => Definition.DefinitionId;
    public int Level { get; set; } = level;

    public RoomLevelData? GetCurrentLevelData() => Definition.GetRoomLevel(Level);
}
