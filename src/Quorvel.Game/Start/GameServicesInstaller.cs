using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Flags;
using Quorvel.Performance;
using Quorvel.Ticks;

namespace Quorvel.Start;

/// <summary>The whole game but for the chart that leads through it: the gallery shows its screens without playing.</summary>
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
