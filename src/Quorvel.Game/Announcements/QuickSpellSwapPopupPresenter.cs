using Quorvel.Ui;

namespace Quorvel.Announcements;

/// <summary>Offers to take a spell along that has just become usable.</summary>
public sealed record QuickSpellSwapPopupData(string SpellDefinitionId) : IUiData<QuickSpellSwapPopupData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.QuickSpellSwapPopup;
    public static QuickSpellSwapPopupData Sample => new("spell_miniBoss");
}
