using System.Globalization;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;

namespace Quorvel.VisualEffects;

/// <summary>Says what was won.</summary>
sealed class VFX_TextSetter : Component, IVFXSetter
{
    [Authored] Text valueText = null!;

    /// <summary>Battles count in fractions that nobody wants to read.</summary>
    public void Set(object value) => valueText.Content = value is Fix64 number
        ? NumberLocalization.ToAddedValue((int)Fix64.Round(number))
        : string.Create(CultureInfo.CurrentCulture, $"+{value}");
}
