using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Flags;
using Quorvel.Performance;
using Quorvel.Ticks;

namespace Quorvel.Start;

/// <summary>All services of the game except its state chart, so that the gallery can show the screens without a running game.</summary>
sealed class GameServicesInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<TickProvider>().ToInterfaces();
        b.Bind<Clock>().ToSelfAndInterfaces();
        b.Bind<ClockTicker>().ToInterfaces();
        b.Install<AssetLoaderInstaller>();
        b.Install<MemoryHandlingInstaller>();
        b.Install<CheckpointInstaller>();
        b.Install<NetworkRequestsInstaller>();
        b.Install<FeatureFlagsInstaller>();
        b.Install<GameUiServiceInstaller>();
        b.Install<GameStateInstaller>();
        b.Install<FeaturesInstaller>();
    }
}
