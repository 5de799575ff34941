using Quorvel.Engine;

namespace Quorvel.Ui;

public static class PriceText
{
    /// <summary>A price that cannot be paid yet is red: so one sees what a grey button waits for.</summary>
    public static void SetAffordable(this Text price, bool isAffordable) =>
        price.Color = isAffordable ? UiConstants.UiTextColors.White : UiConstants.UiTextColors.NotEnoughColor;
}
