using Quorvel.Engine;

namespace Quorvel.Leaderboards;

public sealed class RankingInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<RankingService>().ToInterfaces();
        b.Bind<LeaderboardPrizeService>().ToInterfaces();
        b.Bind<FakeRankingDataEnhancer>().OnlyFor<RankingService>();
    }
}
