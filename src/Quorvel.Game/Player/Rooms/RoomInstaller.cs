using Quorvel.Engine;

namespace Quorvel.Rooms;

public sealed class RoomInstaller : Installer
{
    public override void InstallBindings(Binder b)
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
