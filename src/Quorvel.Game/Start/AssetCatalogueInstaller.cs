using Quorvel.Assets;
using Quorvel.Audio;
using Quorvel.Engine;
using Quorvel.Leaderboards;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Start;

/// <summary>Binds the authored catalogues.</summary>
public sealed class AssetCatalogueInstaller : ConfigAsset, IInstaller
{
    [Authored] AudioAssetCatalogue audioAssetCatalogue = null!;
    [Authored] UiTemplatesCatalogue uiTemplatesCatalogue = null!;
    [Authored] UnitStatsDisplayHelper unitStatsDisplayHelper = null!;
    [Authored] FakeRankingData fakeRankingData = null!;
    [Authored] LeaderboardRewardsData leaderboardRewardsData = null!;

    public void InstallBindings(Binder b)
    {
        UiViews.Catalogue = uiTemplatesCatalogue;
        b.Bind<AudioAssetCatalogue>().FromInstance(audioAssetCatalogue);
        b.Bind<UnitStatsDisplayHelper>().FromInstance(unitStatsDisplayHelper);
        b.Bind<FakeRankingData>().FromInstance(fakeRankingData).OnlyFor<FakeRankingDataEnhancer>();
        b.Bind<LeaderboardRewardsData>().FromInstance(leaderboardRewardsData);
        b.Bind<SpriteCatalogue>().OnlyFor<SpriteProvider>();
        b.Bind<ISpriteProvider>().To<SpriteProvider>();
    }
}
