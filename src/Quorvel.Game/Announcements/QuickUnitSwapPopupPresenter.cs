using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Announcements;

/// <summary>Offers a new hero a place in a deck that is full.</summary>
public sealed record QuickUnitSwapPopupData(UnitDefinition UnitDefinition) : IUiData<QuickUnitSwapPopupData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.QuickUnitSwapPopup;
    public static QuickUnitSwapPopupData Sample => new(new UnitDefinition("unit_coldMage"));
}
