using Quorvel.Battle;
using Quorvel.Engine;
using Quorvel.GameStates;

namespace Quorvel.Start;

public sealed class GameStateInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<StateFactory>();
        b.Bind<GameStateChartModel>();
        b.Bind<LoadingFailureAlert>();
        b.Bind<BattleInitModel>();
        b.Bind<BattleInitService>();
    }
}
