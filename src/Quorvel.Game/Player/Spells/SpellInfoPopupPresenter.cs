using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Spells;

/// <param name="OpenNextRecipe">Opens the next spell (true) or the previous one (false).</param>
public sealed record SpellInfoPopupData(SpellDefinition SpellDefinition, Action<SpellDefinition, bool> OpenNextRecipe) : IUiData<SpellInfoPopupData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.SpellInfoPopup;
    public static SpellInfoPopupData Sample => new(SampleSpells.UninvitedGuest, (_, _) => { });
}

/// <summary>Shows a spell's description.</summary>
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
