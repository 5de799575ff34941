using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Localization;

/// <summary>For the project's container. The main scene binds <see cref="LocaReInitHandler"/>.</summary>
public sealed class LocalizationInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<ILocalisationLoader>().To<ResourcesLocalisationLoader>();
        b.Bind<UserLocaleSetting>().ToInterfaces();
        b.Bind<CoreLocalizationService>().FromInstance((CoreLocalizationService)LocalizationService.Instance);
        b.Bind<ILocalizationService>().FromInstance(LocalizationService.Instance);
        b.Bind<LocaInitHandler>().ToInterfaces();
        b.Bind<LocaCacheHandler>().Eager();
    }
}
