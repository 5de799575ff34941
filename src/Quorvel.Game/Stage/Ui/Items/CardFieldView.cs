using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Ui;

/// <summary>The inner field of a card, in the colours of the hero on it.</summary>
public sealed class CardFieldView : Component
{
    /// <summary>The share of the hero's main colour in the field. It is pale so that the hero, who wears the same colour, and dark texts stand out.</summary>
    const float Tint = 0.35f;

    [Authored] UnitColorDefinitions unitColorDefinitions = null!;

    /// <summary>Tinted; they keep their opacity.</summary>
    [Authored] Image background = null!, border = null!;

    /// <summary>For cards that always show the same hero.</summary>
    [Authored] string unit = "";

    protected override void OnCreated()
    {
        if (unit.Length > 0)
            Show(unit);
    }

    /// <param name="unitId">Null for anything but a hero: the card then shows the field of its frame.</param>
    public void Show(string? unitId)
    {
        Owner.SetActive(unitId is not null);
        if (unitId is null)
            return;
        var colors = unitColorDefinitions.GetDefinitionForUnit(unitId);
        background.Color = Color.Lerp(Color.White, colors.MainColor, Tint).WithAlpha(background.Color.A);
        border.Color = colors.OutlineColor.WithAlpha(border.Color.A);
    }
}
