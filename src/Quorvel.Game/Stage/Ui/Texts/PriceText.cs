using Quorvel.Engine;

namespace Quorvel.Ui;

public static class PriceText
{
    /// <summary>Shows a price in red if it is not affordable, which explains a grey button.</summary>
    public static void SetAffordable(this Text price, bool isAffordable) =>
        price.Color = isAffordable ? UiConstants.UiTextColors.White : UiConstants.UiTextColors.NotEnoughColor;
}
