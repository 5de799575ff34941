using Quorvel.Data;

namespace Quorvel.Rooms;

public sealed class RoomsModel
{
    public Dictionary<string, RoomVO> RoomsByDefinitionId { get; } = [];
}

public interface IRoomsDataProvider
{
    RoomVO? GetRoom(RoomDefinition definition);
    bool IsRoomUnlocked(RoomDefinition definition);
    bool IsRoomUnlocked(string roomId);

    /// <summary>In the order in which they were unlocked.</summary>
    IReadOnlyCollection<RoomVO> GetRooms();
}

public sealed class RoomsDataProvider(RoomsModel model) : IRoomsDataProvider
{
    public RoomVO? GetRoom(RoomDefinition definition) => model.RoomsByDefinitionId.GetValueOrDefault(definition.DefinitionId);
    public bool IsRoomUnlocked(RoomDefinition definition) => IsRoomUnlocked(definition.DefinitionId);
    public bool IsRoomUnlocked(string roomId) => model.RoomsByDefinitionId.ContainsKey(roomId);
    public IReadOnlyCollection<RoomVO> GetRooms() => model.RoomsByDefinitionId.Values;
}
