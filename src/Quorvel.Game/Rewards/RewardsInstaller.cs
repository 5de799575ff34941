using Quorvel.Engine;

namespace Quorvel.Rewards;

public sealed class RewardsInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.BindAllOf<IRewardHandler>(typeof(RewardsInstaller).Assembly);
        b.Bind<RewardService>().ToSelfAndInterfaces();
        b.Bind<CollectableLooks>();
        b.Bind<GainedRewardsPresentation>();
        b.Bind<RewardDataProvider>().ToSelfAndInterfaces();
        b.Bind<UiRewardService>().ToInterfaces();
        b.Bind<ReceivedRewardService>().ToSelfAndInterfaces();
        b.Bind<RewardOutOfSyncDetectionService>().Eager();
        b.Bind<RewardsReceivedResponseProtoHandler>().ToInterfaces();
    }
}
