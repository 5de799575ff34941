using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>Everything that an opening gave, at its end.</summary>
public sealed record RewardOverviewUiData(IReadOnlyList<IReward> Rewards) : IUiData<RewardOverviewUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.LootBoxOpeningOverviewPanel;
    public static RewardOverviewUiData Sample => new(SampleRewards.All);
}
