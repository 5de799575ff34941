using Quorvel.Application;
using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Debug;
using Quorvel.Device;
using Quorvel.Engine;
using Quorvel.ErrorTracking;
using Quorvel.InputRestrictions;
using Quorvel.Localization;
using Quorvel.Logging;
using Quorvel.Offline;
using Quorvel.Ticks;
using Quorvel.TutorialScenes;

namespace Quorvel.Start;

/// <summary>Binds everything that lives as long as the process. Services start in the order of their bindings.</summary>
sealed class ProjectContextInstaller : InstallerComponent
{
    [Authored] readonly PointerSystem eventSystem = null!;
    [Authored] readonly CustomTouchInput touchInput = null!;

    public override void InstallBindings(Binder b)
    {
        b.Bind<ApplicationService>().ToInterfaces();
        b.Install<ConfigInstaller>();

        // All classes may read the restrictions, but only these may change them.
        var restrictions = new InputRestrictionModel();
        b.Bind<InputRestrictionModel>().FromInstance(restrictions).OnlyFor<InputRestrictionService, TutorialDebugUi, TutorialService>();
        b.Bind<InputRestrictionModel>().FromInstance(restrictions).ToInterfaces();

        b.Bind<PointerSystem>().FromInstance(eventSystem);
        b.Bind<CustomTouchInput>().FromInstance(touchInput);
        b.Bind<ICoroutineService>().To<CoroutineService>().FromNewObject(nameof(CoroutineService)).Eager();
        b.Bind<ApplicationStatePublisher>().FromNewObject(nameof(ApplicationStatePublisher)).Eager();
        b.Bind<DateTimeWrapper>().ToInterfaces();
        b.Bind<DateTimeProvider>().ToInterfaces();

        b.Install<LoggerInstaller>();
        b.Install<MessageHubInstaller>();
        b.Install<ErrorTrackingInstaller>();
        b.Install<CacheInstaller>();
        b.Install<LocalizationInstaller>();
        b.Install<DeviceInfoInstaller>();
        b.Bind<OfflineSaveFile>().ToSelfAndInterfaces().WithArguments(App.DataPath);
    }
}
