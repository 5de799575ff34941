using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <param name="Level">The new one.</param>
/// <param name="RemainingCards">After paying.</param>
/// <param name="RequiredCardsForLevelUp">What this upgrade cost.</param>
/// <param name="RequiredCardsForNextLevel">What the next one will.</param>
public sealed record UnitUpgradedPopupData(
    UnitDefinition UnitDefinition, int Level, long RemainingCards, long RequiredCardsForLevelUp, long RequiredCardsForNextLevel)
    : IUiData<UnitUpgradedPopupData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.UnitUpgradedPopup;
    public static UnitUpgradedPopupData Sample => new(SampleUnits.Archer, 2, 3, 25, 40);
}
