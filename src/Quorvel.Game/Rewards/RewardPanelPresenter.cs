using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>Rewards on an empty stage, with or without a chest around them.</summary>
/// <param name="SkipToOverview">Several of them are shown all at once.</param>
/// <param name="Header">Empty for the usual one.</param>
public sealed record RewardPanelUiData(
    IReadOnlyList<IReward> Rewards,
    RewardChestAnimation ChestAnimation = RewardChestAnimation.None,
    Action? OnCloseCallback = null,
    bool SkipToOverview = false,
    string Header = "") : IUiData<RewardPanelUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.RewardPanel;
    public static RewardPanelUiData Sample => new(SampleRewards.All, RewardChestAnimation.DefaultChest);
}
