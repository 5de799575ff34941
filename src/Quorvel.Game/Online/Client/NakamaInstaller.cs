using Quorvel.Engine;

namespace Quorvel.Online;

/// <summary>Binds the connection to a game server. The offline game doesn't install it.</summary>
public sealed class NakamaInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        // With its interfaces, so that reloading the game disposes it and closes the connection.
        b.Bind<NakamaClientService>().ToSelfAndInterfaces();
        b.Bind<NakamaGateway>();
        // Created before any socket opens, in order to receive its first notifications.
        b.Bind<NakamaNotificationHandler>().ToSelfAndInterfaces().Eager();
    }
}
