using Quorvel.Engine;

namespace Quorvel.Online;

public sealed class AllianceInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<AllianceModel>().OnlyFor<AllianceService, AllianceDataProvider>();
        b.Bind<AllianceService>().ToInterfaces();
        b.Bind<AllianceDataProvider>().ToInterfaces();

        b.Bind<AllianceAccountPushProtoHandler>().ToInterfaces();
        b.Bind<AllianceApplicationPushHandler>().ToInterfaces();
        b.Bind<AllianceMembersResponseProtoHandler>().ToInterfaces();
        b.Bind<AllianceMemberUpdatedPushProtoHandler>().ToInterfaces();
        b.Bind<AlliancePlayerAddedPushProtoHandler>().ToInterfaces();
        b.Bind<AlliancePlayerNotInAlliancePushHandler>().ToInterfaces();
        b.Bind<AlliancePlayerRemovedPushProtoHandler>().ToInterfaces();
        b.Bind<AlliancePushProtoHandler>().ToInterfaces();
        b.Bind<SearchAllianceResponseProtoHandler>().ToInterfaces();
    }
}
