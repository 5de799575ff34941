using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>What knows the match also outside its scene.</summary>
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
