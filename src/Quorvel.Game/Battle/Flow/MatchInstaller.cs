using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Binds the services for matches that are also needed outside the battle's scene.</summary>
public sealed class MatchInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<MatchModel>().OnlyFor<MatchDataProvider, MatchService, RandomProvider>();
        b.Bind<MatchDataProvider>().ToInterfaces();
        b.Bind<BattleConstantsListener>().ToInterfaces();
        b.Bind<SpellCastingListener>().ToInterfaces();
        b.Bind<BattleAssetsProvider>().ToInterfaces();
        b.Bind<BotPlayerFactory>();
        b.Bind<MatchContextUtils>();
        b.Bind<MatchService>().ToInterfaces().Eager();
    }
}
