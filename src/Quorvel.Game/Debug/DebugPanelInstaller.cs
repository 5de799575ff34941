using Quorvel.Engine;

namespace Quorvel.Debug;

public sealed class DebugPanelInstaller : Installer
{
    public override void InstallBindings(Binder b) => b.Bind<DebugPanelHandler>().ToInterfaces().Eager();
}
