using Quorvel.Engine;
using Quorvel.Online;
using Quorvel.Start;
using Quorvel.Ui;

namespace Quorvel.Gallery;

/// <summary>Installs all services of the game, including those of the online mode, but not the state chart.</summary>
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
