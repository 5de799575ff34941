using Quorvel.Engine;

namespace Quorvel.Garrison;

public sealed class GarrisonInstaller : Installer
{
    public override void Install(Binder b)
    {
        b.Bind<GarrisonDataProvider>().ToInterfaces();
        b.Bind<GarrisonService>().ToInterfaces();
        b.Bind<GarrisonBackgroundListener>().ToInterfaces();
    }
}
