using Quorvel.Engine;

namespace Quorvel.Leaderboards;

public sealed class LeaderboardInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<RankingService>().ToInterfaces();
        b.Bind<FakeRankingDataEnhancer>().OnlyFor<RankingService>();
    }
}
