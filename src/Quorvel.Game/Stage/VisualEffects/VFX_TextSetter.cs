using System.Globalization;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;

namespace Quorvel.VisualEffects;

/// <summary>Shows a gained amount.</summary>
sealed class VFX_TextSetter : Component, IVFXSetter
{
    [Authored] Text valueText = null!;

    /// <summary>Rounds battle values, which are fractions.</summary>
    public void Set(object value) => valueText.Content = value is Fix64 number
        ? NumberLocalization.ToAddedValue((int)Fix64.Round(number))
        : string.Create(CultureInfo.CurrentCulture, $"+{value}");
}
