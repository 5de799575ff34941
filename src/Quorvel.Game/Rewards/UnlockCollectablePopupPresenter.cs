using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>One thing that has just become the player's.</summary>
public sealed record UnlockCollectablePopupUiData(IReward Reward) : IUiData<UnlockCollectablePopupUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.UnlockCollectablePopup;
    public static UnlockCollectablePopupUiData Sample => new(SampleRewards.Gems);
}
