using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Spells;
using Quorvel.Ui;

namespace Quorvel.Crafting;

/// <param name="OpenNextRecipe">Opens the next recipe (true) or the previous one (false).</param>
public sealed record CraftingRecipePopupData(SpellDefinition SpellDefinition, Action<SpellDefinition, bool> OpenNextRecipe) : IUiData<CraftingRecipePopupData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.CraftingRecipePopup;
    public static CraftingRecipePopupData Sample => new(SampleSpells.StoneBroth, (_, _) => { });
}

/// <summary>Shows a spell's recipe, and starts crafting it.</summary>
public sealed class CraftingRecipePopupPresenter : UiPresenter<CraftingRecipePopupData>
{
    [Authored] Text nameText = null!, descriptionText = null!, durationText = null!;
    [Authored] Image icon = null!;
    [Authored] ObjectStateSelector rarityFrame = null!;
    [Authored] RowList ingredients = null!;
    [Authored] HorizontalAnimatedSwipeComponent swipe = null!;

    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly ICraftingDataProvider crafting = null!;
    [Inject] readonly ICraftingService craftingService = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;

    protected override void OnSetInitialData()
    {
        var spell = UiData.SpellDefinition;
        nameText.Content = spell.GetLocalizedName();
        descriptionText.Content = spell.GetLocalizedDescription();
        icon.Sprite = icons.GetSpellIcon(spell);
        rarityFrame.SetState(spell.SpellRarity.ToString());
        durationText.Content = Loca.GetTime(spell.Recipe!.Duration);
        ingredients.Show<CraftingIngredientButtonView, ResourceVO>(
            spell.Recipe.Costs, (view, cost) => view.SetData(cost.Definition, cost.Amount, () => ui.Open(new ResourceInfoPopupData(cost.Definition))));
        swipe.SetSwipeUpdateActions(() => UiData.OpenNextRecipe(spell, false), () => UiData.OpenNextRecipe(spell, true));
    }

    protected override void OnClosing() => swipe.Reset();

    [AuthoredAction]
    public void Craft()
    {
        var spell = UiData.SpellDefinition;
        if (crafting.GetCurrentCraftingResult() is { } other && other != spell)
            ui.OpenUi(UiViews.Catalogue.CraftingInProgressPopup);
        else if (!resources.HasNeededResources(spell.Recipe!.Costs))
            ui.Open(new CraftingMissingIngredientsPopupData(spell));
        else
        {
            craftingService.StartCrafting(spell, 1);
            Close();
        }
    }
}

/// <summary>An ingredient with its owned and required amounts.</summary>
public sealed class CraftingIngredientButtonView : Component
{
    [Authored] RequiredResourceAmountView amount = null!;

    Action? onClick;

    public void SetData(ResourceDefinition resource, long requiredAmount, Action onClickCallback)
    {
        onClick = onClickCallback;
        amount.SetData(resource, requiredAmount);
    }

    [AuthoredAction] public void Click() => onClick?.Invoke();
}
