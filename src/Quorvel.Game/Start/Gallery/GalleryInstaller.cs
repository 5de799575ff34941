using Quorvel.Engine;
using Quorvel.Online;
using Quorvel.Start;
using Quorvel.Ui;

namespace Quorvel.Gallery;

/// <summary>All services of the game, also those that only a game with a server has, and nobody who plays.</summary>
sealed class GalleryInstaller : InstallerComponent
{
    [Authored] BlurController blurController = null!;

    public override void InstallBindings(Binder b)
    {
        b.Bind<BlurController>().FromInstance(blurController);
        b.Install<GameServicesInstaller>();
        b.Install<OnlineInstaller>();
        b.Bind<SampleAlliance>().ToSelfAndInterfaces();
        b.Bind<SampleShop>();
    }
}
