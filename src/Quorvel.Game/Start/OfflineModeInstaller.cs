using Quorvel.Engine;
using Quorvel.Offline;

namespace Quorvel.Start;

public sealed class OfflineModeInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<OfflineModeService>().ToSelfAndInterfaces().Eager();
        b.Bind<PlayerSaveSection>().ToInterfaces();
        b.Bind<ResourcesSaveSection>().ToInterfaces();
        b.Bind<InventorySaveSection>().ToInterfaces();
    }
}
