using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Spells;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Crafting;

/// <summary>All recipes, with the crafting queue above them.</summary>
public sealed class CraftingTabPresenter : Component
{
    readonly List<SpellCollectionItemView> recipes = [];

    [Authored] CraftingProgressView progress = null!;
    [Authored] RowList recipeContainer = null!;

    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IGameDefinitionDataProvider definitions = null!;
    [Inject] readonly ICraftingDataProvider crafting = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly ISpellDataProvider spells = null!;
    [Inject] readonly IArenaLadderDataProvider arenaLadder = null!;

    public void SetVisible(bool visible)
    {
        Owner.SetActive(visible);
        messageHub.UnsubscribeAll(this);
        if (!visible)
            return;
        ShowRecipes();
        AppearInTurn.Play(recipeContainer.Transform);
        progress.SetVisible(crafting.IsCraftingInProgress);
        messageHub.Subscribe<CraftingMessages.CraftingStateChangedMessage>(_ => progress.SetVisible(crafting.IsCraftingInProgress), this);
        messageHub.Subscribe<InventoryMessages.InventoryUpdatedMessage>(OnInventoryUpdated, this);
    }

    protected override void OnDestroyed() => messageHub?.UnsubscribeAll(this);

    void ShowRecipes()
    {
        recipes.Clear();
        long maxTrophies = arenaLadder.GetLadderProgress().MaxProgress;
        recipeContainer.Show<SpellCollectionItemView, SpellDefinition>(
            [.. definitions.GetAll<SpellDefinition>().Order(new SpellDefinitionSortingHelper())],
            (view, spell) =>
            {
                view.Owner.Name = spell.DefinitionId;
                view.Get<TutorialSceneObject>()?.Register($"Crafting.{spell.DefinitionId}");
                view.Setup(
                    spell, icons.GetSpellIcon(spell), spells.GetAvailableAmount(spell), maxTrophies >= spell.UnlockTrophies,
                    showSpellEquippedIndicator: false, OnRecipeClicked);
                recipes.Add(view);
            });
    }

    void OnInventoryUpdated(InventoryMessages.InventoryUpdatedMessage message)
    {
        foreach (var recipe in recipes)
        {
            if (recipe.Definition == message.Definition)
                recipe.SetAvailableAmount(spells.GetAvailableAmount(recipe.Definition));
        }
    }

    void OnRecipeClicked(SpellCollectionItemView recipe)
    {
        if (recipe.Unlocked)
            OpenRecipe(recipe.Definition);
        else
            recipe.Transform.Rattle();
    }

    void OpenRecipe(SpellDefinition spell) => ui.Open(new CraftingRecipePopupData(
        spell, (current, goToNext) => OpenRecipe(LockableCollectionHelper.FindNextDefinition(current, goToNext, recipes))));
}
