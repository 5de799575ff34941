using Quorvel.Data;
using Quorvel.Offline;

namespace Quorvel.Rooms;

sealed class RoomsSaveSection(IRoomsDataProvider rooms, IRoomsService roomsService, IGameDefinitionDataProvider definitions) : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.Rooms;

    public void Gather(OfflineSavegame savegame) =>
        savegame.rooms = [.. rooms.GetRooms().Select(room => new OfflineSavegame.Room { id = room.DefinitionId, level = room.Level })];

    public void Restore(OfflineSavegame savegame, SaveRestoration restoration) => restoration.Each(savegame.rooms, saved =>
    {
        if (restoration.Find<RoomDefinition>(definitions, saved.id) is { } room)
            roomsService.AddOrUpdateRoom(room, saved.level);
    });
}
