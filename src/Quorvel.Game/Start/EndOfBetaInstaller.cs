using System.Reflection;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Localization;
using Quorvel.Performance;
using Quorvel.Ticks;
using Quorvel.Ui;
using Binder = Quorvel.Engine.Binder;

namespace Quorvel.Start;

/// <summary>
/// Installs what runs after the end of a beta test: a farewell message, but nothing that could contact a server or change the player's progress. A
/// build selects it with the first scene in StartConfiguration.json.
/// </summary>
sealed class EndOfBetaInstaller : InstallerComponent
{
    /// <summary>The page for subscribing to the newsletter. If empty, it isn't offered.</summary>
    [Authored] readonly string newsletterPage = "";

    public override void InstallBindings(Binder b)
    {
        PerformanceTracker.FinishOperation(AppInitialization.LoadMainScene);
        PerformanceTracker.TrackOperation(MainContextInstaller.InstallDependencies);

        b.Bind<LocaReInitHandler>().ToSelfAndInterfaces().Eager();
        b.Bind<TickProvider>().ToInterfaces();
        b.Bind<Clock>().ToSelfAndInterfaces();
        b.Bind<ClockTicker>().ToInterfaces();
        b.Install<AssetLoaderInstaller>();
        b.Install<InputRestrictionInstaller>();
        b.Install<UiServiceInstaller>();
        b.Bind<IResourcesDataProvider>().FromInstance(DispatchProxy.Create<IResourcesDataProvider, MockResourceDataProvider>());
        b.Bind<ShowEndOfBetaService>().ToSelfAndInterfaces().WithArguments(newsletterPage).Eager();

        PerformanceTracker.FinishOperation(MainContextInstaller.InstallDependencies);
    }
}

/// <summary>Buttons that can have a price depend on the player's resources. Here none has one, so this is never called.</summary>
class MockResourceDataProvider : DispatchProxy
{
    protected override object Invoke(MethodInfo? targetMethod, object?[]? args) =>
        throw new NotSupportedException($"{targetMethod?.Name}: there are no resources after the end of the test.");
}
