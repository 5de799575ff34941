using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Spells;

/// <param name="OpenNextRecipe">Turns to the next spell, or to the one before.</param>
public sealed record SpellInfoPopupData(SpellDefinition SpellDefinition, Action<SpellDefinition, bool> OpenNextRecipe) : IUiData<SpellInfoPopupData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.SpellInfoPopup;
    public static SpellInfoPopupData Sample => new(SampleSpells.UninvitedGuest, (_, _) => { });
}

/// <summary>What a spell does.</summary>
public sealed class SpellInfoPopupPresenter : UiPresenter<SpellInfoPopupData>
{
    [Authored] Text nameText = null!;
    [Authored] Text descriptionText = null!;
    [Authored] Image icon = null!;
    [Authored] ObjectStateSelector rarityFrame = null!;
    [Authored] HorizontalAnimatedSwipeComponent swipe = null!;
    [Inject] readonly IconFactory icons = null!;

    protected override void OnSetInitialData()
    {
        var spell = UiData.SpellDefinition;
        nameText.Content = spell.GetLocalizedName();
        descriptionText.Content = spell.GetLocalizedDescription();
        icon.Sprite = icons.GetSpellIcon(spell);
        rarityFrame.SetState(spell.SpellRarity.ToString());
        swipe.SetSwipeUpdateActions(() => UiData.OpenNextRecipe(spell, false), () => UiData.OpenNextRecipe(spell, true));
    }

    protected override void OnClosing() => swipe.Reset();
}
