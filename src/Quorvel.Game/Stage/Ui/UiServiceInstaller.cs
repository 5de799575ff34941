using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>The parent of pooled UI objects.</summary>
public sealed class UiPoolRoot : Component;

public sealed class UiServiceInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<UiServiceSettings>().FromInstance(UiServiceSettings.Default);
        b.Bind<UiRoot>().FromNewObject(nameof(UiRoot)).Eager();
        b.Bind<UiPoolRoot>().FromNewObject(nameof(UiPoolRoot)).Eager();
        b.Bind<IUiLoader>().To<UiLoaderAssetReferenceTemplate>();
        b.Bind<UiService>().ToSelfAndInterfaces().Eager();
        b.Bind<UiRegistry>().ToInterfaces().Eager();
        b.Bind<WorldCameraModel>();
    }
}
