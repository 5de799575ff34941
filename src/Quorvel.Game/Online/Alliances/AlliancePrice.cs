using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

static class AlliancePrice
{
    /// <summary>Shows the price, in red if the player can't afford it.</summary>
    public static void ShowCost(this Text label, Image icon, List<ResourceVO> costs, IResourcesDataProvider owned, IconFactory icons)
    {
        if (costs is not [var cost, ..])
            return;
        icon.Sprite = icons.GetResourceIcon(cost.Definition!);
        label.Content = NumberLocalization.ToSimpleValue(Math.Abs(cost.Amount));
        label.Color = owned.HasNeededResources(costs) ? UiConstants.UiTextColors.White : UiConstants.UiTextColors.NotEnoughColor;
    }
}
