using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Videos;

public sealed class VideoRewardInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<PlaceholderVideoAgent>().ToSelfAndInterfaces();
        b.Bind<AdsWrapper>().ToSelfAndInterfaces();
        b.Bind<VideoRewardService>().ToSelfAndInterfaces();
        b.Bind<VideoRewardsSaveSection>().ToInterfaces();
        b.Bind<VideoRewardStateProtoHandler>().ToInterfaces();
    }
}
