using Quorvel.Engine;

namespace Quorvel.Online;

/// <summary>Binds everything that an online game needs beyond the offline one. Only the gallery and the tests install it.</summary>
public sealed class OnlineInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Install<NakamaInstaller>();
        b.Install<SplitwellInstaller>();
        b.Install<AllianceInstaller>();
        b.Install<TrackingInstaller>();
        b.Install<GameTrackingInstaller>();
        b.Bind<NetworkStateChart>();
        b.Bind<AccountFields>();
        b.Bind<LoginListener>().ToInterfaces();

        b.Bind<StartupResponseProtoHandler>().ToInterfaces();
        b.Bind<SocketLoginProtoHandler>().ToInterfaces();
        b.Bind<SocketServerPingProtoHandler>().ToInterfaces();
        b.Bind<GameSpeedResponseProtoHandler>().ToInterfaces();
        b.Bind<LocaResponseProtoHandler>().ToInterfaces();
        b.Bind<ListScenarioScriptsResponseProtoHandler>().ToInterfaces();
        b.Bind<CheatResponseProtoHandler>().ToInterfaces();
        b.Bind<FeatureFlagsResponseProtoHandler>().ToInterfaces();
        b.Bind<GameDesignUpdatedPushProtoHandler>().ToInterfaces();
        b.Bind<RecoverPlayerProtoHandler>().ToInterfaces();
        b.Bind<SplitwellResponseProtoHandler>().ToInterfaces();

        // Replaces the offline game's empty shop.
        b.Bind<ServerShopModel>().ToSelfAndInterfaces();
        b.Bind<ShopProtoHandler>().ToInterfaces();
        b.Bind<ShopPurchasedProtoHandler>().ToInterfaces();
        b.Bind<ShopContentChangedProtoHandler>().ToInterfaces();
        b.Bind<RetentionTestImplementation>().ToSelfAndInterfaces();
        b.Bind<RetentionTestProtoHandler>().ToInterfaces();
    }
}
