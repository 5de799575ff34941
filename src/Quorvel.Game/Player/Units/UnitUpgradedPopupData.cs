using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <param name="Level">The new level.</param>
/// <param name="RemainingCards">The cards left after the upgrade.</param>
/// <param name="RequiredCardsForLevelUp">The cards that this upgrade cost.</param>
/// <param name="RequiredCardsForNextLevel">The cards that the next upgrade will cost.</param>
public sealed record UnitUpgradedPopupData(
    UnitDefinition UnitDefinition, int Level, long RemainingCards, long RequiredCardsForLevelUp, long RequiredCardsForNextLevel)
    : IUiData<UnitUpgradedPopupData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.UnitUpgradedPopup;
    public static UnitUpgradedPopupData Sample => new(SampleUnits.Archer, 2, 3, 25, 40);
}
