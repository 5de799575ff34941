using Quorvel.Engine;

namespace Quorvel.Ui;

public sealed class FlyingResourceInstaller : Installer
{
    public override void Install(Binder b) => b.Bind<FlyingResourceModel>().ToSelfAndInterfaces();
}
