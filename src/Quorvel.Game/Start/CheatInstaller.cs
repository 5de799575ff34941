using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Start;

public sealed class CheatInstaller : Installer
{
    [OnEngineStart]
    internal static void Reset() => CheatStates.Reset();

    public override void InstallBindings(Binder b)
    {
        b.Bind<CheatService>().ToInterfaces();
        b.Bind<CheatModel>();
        b.Bind<GameSpeedService>();
    }
}
