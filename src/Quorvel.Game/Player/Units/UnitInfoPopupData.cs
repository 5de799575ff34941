using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <summary>Opens a hero's info popup.</summary>
/// <param name="SwipeActions">Open the neighbouring heroes of the list from which the popup was opened.</param>
public sealed record UnitInfoPopupData(
    UnitDefinition UnitDefinition,
    UnitInfoPopupData.ButtonsVariant Buttons,
    UnitInfoPopupData.SwipeActionsData? SwipeActions = null) : IUiData<UnitInfoPopupData>
{
    public enum ButtonsVariant
    {
        Upgrade = 0,
        UpgradeAndManage = 1,
        None = 2,
    }

    public sealed record SwipeActionsData(Action Previous, Action Next);

    public static AssetReferenceUiDefinition View => UiViews.Catalogue.UnitInfoPopup;
    public static UnitInfoPopupData Sample => new(SampleUnits.Archer, ButtonsVariant.UpgradeAndManage);
}
