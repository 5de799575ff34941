using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Records;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Offline;
using Quorvel.Records;

namespace Quorvel.Rooms;

public sealed class RoomInstaller : Installer
{
    public override void Install(Binder b)
    {
        b.Bind<RoomsModel>().OnlyFor<RoomsService, RoomsDataProvider>();
        b.Bind<RoomsDataProvider>().ToInterfaces();
        b.Bind<RoomsService>().ToInterfaces();
        b.Bind<RoomListener>().ToInterfaces();
        b.Bind<RoomsSaveSection>().ToInterfaces();
        b.Bind<RoomProtoHandler>().ToInterfaces();
        b.Bind<CurrentRoomsProtoHandler>().ToInterfaces();
        b.Bind<UpgradeRoomResponseHandler>().ToInterfaces();
    }
}

/// <summary>The castle grows with the trophies of its best day.</summary>
sealed class RoomListener(IMessageHubService messageHub, IRoomsService rooms) : IInitializable, IDisposable
{
    public void Initialize() => messageHub.Subscribe<LadderMessages.MaxProgressChangedMessage>(OnMaxProgressChanged, this);
    public void Dispose() => messageHub.UnsubscribeAll(this);

    void OnMaxProgressChanged(LadderMessages.MaxProgressChangedMessage message)
    {
        if (message.Ladder.DefinitionId == LadderIds.Arena)
            rooms.UnlockNewRoomsTrophyAmount(message.OldMaxProgress, message.NewMaxProgress);
    }
}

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

/// <summary>Rooms that the records do not name stay.</summary>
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
