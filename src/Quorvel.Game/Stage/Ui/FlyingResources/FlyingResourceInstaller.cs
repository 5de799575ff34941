using Quorvel.Engine;

namespace Quorvel.Ui;

public sealed class FlyingResourceInstaller : Installer
{
    public override void InstallBindings(Binder b) => b.Bind<FlyingResourceModel>().ToSelfAndInterfaces();
}
