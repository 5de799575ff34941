using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <summary>Opens a hero's page.</summary>
/// <param name="SwipeActions">Turn to his neighbours in the list that he comes from.</param>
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
