using Quorvel.Data;
using Quorvel.Records;

namespace Quorvel.Rooms;

/// <summary>Rooms missing from the record stay unchanged.</summary>
sealed class CurrentRoomsProtoHandler(IGameDefinitionDataProvider definitions, IRoomsService rooms) : BaseProtoHandler<CurrentRoomsDto>
{
    protected override void Handle(CurrentRoomsDto message, bool isSocketPush) =>
        message.Rooms.ForEach(room => rooms.AddOrUpdateRoom(definitions.Get<RoomDefinition>(room.DefinitionId!), room.Level));
}

sealed class RoomProtoHandler(IGameDefinitionDataProvider definitions, IRoomsService rooms) : BaseProtoHandler<RoomDto>
{
    protected override void Handle(RoomDto message, bool isSocketPush) =>
        rooms.AddOrUpdateRoom(definitions.Get<RoomDefinition>(message.DefinitionId!), message.Level);
}

sealed class UpgradeRoomResponseHandler(IGameDefinitionDataProvider definitions, IRoomsService rooms) : BaseProtoHandler<UpgradeRoomResponse>
{
    protected override void Handle(UpgradeRoomResponse message, bool isSocketPush) =>
        rooms.AddOrUpdateRoom(definitions.Get<RoomDefinition>(message.UpgradedRoom!.DefinitionId!), message.UpgradedRoom.Level);
}
