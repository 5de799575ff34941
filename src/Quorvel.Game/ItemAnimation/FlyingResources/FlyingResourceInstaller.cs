using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

public sealed class FlyingResourceInstaller : Installer
{
    public override void Install(Binder b) => b.Bind<FlyingResourceModel>().ToSelfAndInterfaces();
}
