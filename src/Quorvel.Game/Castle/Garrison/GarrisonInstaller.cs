using Quorvel.Engine;

namespace Quorvel.Garrison;

public sealed class GarrisonInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<GarrisonDataProvider>().ToInterfaces();
        b.Bind<GarrisonService>().ToInterfaces();
        b.Bind<GarrisonBackgroundListener>().ToInterfaces();
    }
}
