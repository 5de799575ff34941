using Quorvel.Engine;

namespace Quorvel.Debug;

public sealed class DebugPanelInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<DebugPanel>().FromInstance(DebugPanel.Instance);
        b.Bind<DebugPanelHandler>().ToInterfaces().Eager();
    }
}
