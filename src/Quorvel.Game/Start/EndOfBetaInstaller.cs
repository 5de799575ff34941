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
/// All that runs when a test of the game is over: a farewell, and nothing that could touch a server or the player's progress. A build chooses
/// it with the first scene in StartConfiguration.json.
/// </summary>
sealed class EndOfBetaInstaller : InstallerComponent
{
    /// <summary>Where one can subscribe to the newsletter. Without it nobody is asked to.</summary>
    [Authored] readonly string newsletterPage = "";

    public override void InstallBindings(Binder b)
    {
        PerformanceTracker.FinishOperation(AppInitialization.LoadMainScene);
        b.Bind<LocaReInitHandler>().ToSelfAndInterfaces().Eager();
        b.Bind<TickProvider>().ToInterfaces();
        b.Bind<Clock>().ToSelfAndInterfaces();
        b.Install<AssetLoaderInstaller>();
        b.Install<InputRestrictionInstaller>();
        b.Install<UiServiceInstaller>();
        b.Bind<IResourcesDataProvider>().FromInstance(DispatchProxy.Create<IResourcesDataProvider, MockResourceDataProvider>());
        b.Bind<ShowEndOfBetaService>().ToSelfAndInterfaces().WithArguments(newsletterPage).Eager();
    }
}

/// <summary>Buttons that can have a price want to know what the player owns. Here none has.</summary>
class MockResourceDataProvider : DispatchProxy
{
    protected override object Invoke(MethodInfo? targetMethod, object?[]? args) =>
        throw new NotSupportedException($"{targetMethod?.Name}: there are no resources after the end of the test.");
}
