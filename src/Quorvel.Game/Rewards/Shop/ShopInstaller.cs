using Quorvel.Engine;

namespace Quorvel.Shop;

public sealed class ShopInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<FakeShopModel>().ToInterfaces();
        b.Bind<FakeShopServiceHandler>().ToInterfaces();
        b.Bind<ShopErrorHandler>().ToInterfaces();
        b.Bind<UiShopService>().ToInterfaces();
    }
}
