using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <param name="UnitDefinition">Who steps before the curtain.</param>
/// <param name="CloseAction">When it has fallen again.</param>
public sealed record UnitRevealUiData(UnitDefinition UnitDefinition, Action? CloseAction = null) : IUiData<UnitRevealUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.UnitRevealPopup;
    public static UnitRevealUiData Sample => new(SampleUnits.Count);
}
