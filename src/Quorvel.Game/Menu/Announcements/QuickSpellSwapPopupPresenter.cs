using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Spells;
using Quorvel.Ui;

namespace Quorvel.Announcements;

/// <summary>Offers to equip a spell that has just become available.</summary>
public sealed record QuickSpellSwapPopupData(string SpellDefinitionId) : IUiData<QuickSpellSwapPopupData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.QuickSpellSwapPopup;
    public static QuickSpellSwapPopupData Sample => new("spell_miniBoss");
}

public sealed class QuickSpellSwapPopupPresenter : UiPresenter<QuickSpellSwapPopupData>
{
    [Authored] SpellCollectionItemView spellItemView = null!;
    [Authored] Text descriptionText = null!;

    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly ISpellDataProvider spells = null!;
    [Inject] readonly IGameDefinitionDataProvider definitions = null!;

    protected override void OnSetInitialData()
    {
        var spell = definitions.Get<SpellDefinition>(UiData.SpellDefinitionId);
        spellItemView.Setup(spell, icons.GetSpellIcon(spell), spells.GetAvailableAmount(spell), isUnlocked: true, showSpellEquippedIndicator: false, onClickAction: null);
        descriptionText.Content = spell.GetLocalizedDescription();
    }
}
