using Quorvel.Engine;

namespace Quorvel.Online;

/// <summary>The line to a game server. The game plays offline, so nothing installs it there.</summary>
public sealed class NakamaInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        // With their interfaces, or nobody would close the line when the game begins anew.
        b.Bind<NakamaClientService>().ToSelfAndInterfaces();
        b.Bind<NakamaGateway>();
        // Before any socket opens, or it would miss the first words.
        b.Bind<NakamaNotificationHandler>().ToSelfAndInterfaces().Eager();
    }
}
