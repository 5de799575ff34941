using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>What came out of a chest, and how the chest looks.</summary>
public sealed record LootBoxOpeningUiData(IReadOnlyList<IReward> Rewards, string AssetName) : IUiData<LootBoxOpeningUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.LootBoxOpeningPanel;
    public static LootBoxOpeningUiData Sample => new(SampleRewards.All, "silverChest");
}
