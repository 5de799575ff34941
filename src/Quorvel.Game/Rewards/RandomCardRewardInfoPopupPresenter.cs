using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>Which units the cards may be of.</summary>
public sealed record RandomCardRewardInfoPopupData(RandomCardReward RandomCardReward) : IUiData<RandomCardRewardInfoPopupData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.RandomCardRewardInfoPopup;
    public static RandomCardRewardInfoPopupData Sample => new(new RandomCardReward(UnitRarity.Rare, 4, default));
}
