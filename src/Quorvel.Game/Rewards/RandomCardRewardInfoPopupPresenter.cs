using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Rewards;

/// <summary>Lists all units of the rarity, including those whose cards the reward can't give yet.</summary>
public sealed record RandomCardRewardInfoPopupData(RandomCardReward RandomCardReward) : IUiData<RandomCardRewardInfoPopupData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.RandomCardRewardInfoPopup;
    public static RandomCardRewardInfoPopupData Sample => new(new RandomCardReward(UnitRarity.Rare, 4, default));
}

public sealed class RandomCardRewardInfoPopupPresenter : UiPresenter<RandomCardRewardInfoPopupData>
{
    [Authored] RectTransform content = null!;
    [Authored] RowList units = null!;

    [Inject] readonly IGameDefinitionDataProvider definitions = null!;
    [Inject] readonly IUiService ui = null!;

    protected override void OnSetInitialData()
    {
        units.Show<CollectableView, UnitDefinition>(
            [.. definitions.GetAll<UnitDefinition>().Where(unit => unit.Rarity == UiData.RandomCardReward.Rarity)],
            (card, unit) =>
            {
                card.ShowUnit(unit);
                card.OnCollectableClicked = _ =>
                    ui.Open(new UnitInfoPopupData(unit, UnitInfoPopupData.ButtonsVariant.None));
            });
        Layout.Rebuild(content);
    }
}
