using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Debug;
using Quorvel.Engine;
using Quorvel.Flags;
using Quorvel.Localization;
using Quorvel.Performance;
using Quorvel.Ticks;
using Quorvel.Ui;

namespace Quorvel.Start;

/// <summary>
/// Binds everything that lives until the next reload. The order matters: the loading screen must subscribe before the state chart starts, and the
/// chart waits for data that the features provide.
/// </summary>
sealed class MainContextInstaller : InstallerComponent
{
    internal const string InstallDependencies = "install-dependencies";

    [Authored] readonly BlurController blurController = null!;

    public override void InstallBindings(Binder b)
    {
        PerformanceTracker.FinishOperation(AppInitialization.LoadMainScene);
        PerformanceTracker.TrackOperation(InstallDependencies);

        b.Bind<LocaReInitHandler>().ToSelfAndInterfaces().Eager();
        b.Bind<AppLoadingScreenPresenter>().FromLoadedScenes();
        b.Bind<UiAppLoadingService>().ToInterfaces().Eager();
        b.Bind<BlurController>().FromInstance(blurController);
        b.Install<GameServicesInstaller>();
        b.Bind<GameStateChart>().ToInterfaces();
        b.Install<DebugPanelInstaller>();

        PerformanceTracker.FinishOperation(InstallDependencies);
    }
}

/// <summary>Part of the main scene. Logs a checkpoint when the scene's services are available.</summary>
sealed class InstallationCheckpointSender : Component
{
    [Inject]
    internal void Inject(ICheckpointService checkpointService) => checkpointService.Checkpoint("DependencyInstallationFinished");
}
