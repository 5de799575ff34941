using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <param name="UnitDefinition">The hero to reveal.</param>
/// <param name="CloseAction">Called when the popup closes.</param>
public sealed record UnitRevealUiData(UnitDefinition UnitDefinition, Action? CloseAction = null) : IUiData<UnitRevealUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.UnitRevealPopup;
    public static UnitRevealUiData Sample => new(SampleUnits.Count);
}
