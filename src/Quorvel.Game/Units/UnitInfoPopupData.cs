using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <summary>Opens a hero's page.</summary>
/// <param name="SwipeActions">Turn to his neighbours in the list that he comes from.</param>
public record UnitInfoPopupData(
    UnitDefinition UnitDefinition,
    UnitInfoPopupData.ButtonsVariant Buttons,
    UnitInfoPopupData.SwipeActionsData? SwipeActions = null,
    UnitInfoPopupData.ContentType Content = UnitInfoPopupData.ContentType.Battle) : IUiData
{
    public enum ButtonsVariant
    {
        Upgrade = 0,
        UpgradeAndManage = 1,
        None = 2,
    }

    /// <summary>The tabs of the page.</summary>
    public enum ContentType
    {
        Battle = 0,
    }

    public readonly record struct SwipeActionsData(Action Previous, Action Next);
}
