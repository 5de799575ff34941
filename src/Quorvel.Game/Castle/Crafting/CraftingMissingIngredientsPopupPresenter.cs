using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Spells;
using Quorvel.Ui;

namespace Quorvel.Crafting;

public sealed record CraftingMissingIngredientsPopupData(SpellDefinition SpellDefinition) : IUiData<CraftingMissingIngredientsPopupData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.CraftingMissingIngredientsPopup;
    public static CraftingMissingIngredientsPopupData Sample => new(SampleSpells.StoneBroth);
}

/// <summary>Lists the ingredients that the player has too few of.</summary>
public sealed class CraftingMissingIngredientsPopupPresenter : UiPresenter<CraftingMissingIngredientsPopupData>
{
    [Authored] RowList ingredients = null!;

    [Inject] readonly IResourcesDataProvider resources = null!;

    protected override void OnSetInitialData() => ingredients.Show<RequiredResourceAmountView, ResourceVO>(
        [.. UiData.SpellDefinition.Recipe!.Costs.Where(cost => resources.GetResourceAmount(cost.Definition) < cost.Amount)],
        (view, cost) => view.SetData(cost.Definition, cost.Amount));
}
