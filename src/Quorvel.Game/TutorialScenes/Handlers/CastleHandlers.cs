using Quorvel.Crafting;
using Quorvel.Data;
using Quorvel.Garrison;
using Quorvel.Rewards;
using Quorvel.Rooms;
using Quorvel.Simulation;
using Quorvel.Spells;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class RestoreCastleTutorialHandler(IResourcesDataProvider resources, IGameDefinitionDataProvider definitions)
    : TutorialKeyHandler(TutorialKeys.RestoreCastleTutorial)
{
    public override bool IsTriggerEnabled() => resources.GetResourceAmount(ResourceIds.Trophies)
        >= (long)definitions.Get<GlobalConstantsDefinition>("tutorial").GetValue("restoreKitchenTrophies");
}

/// <summary>As soon as the piles are worth a look.</summary>
sealed class GarrisonResourcesTutorialKeyHandler(
    ITutorialDataProvider tutorials, IGarrisonService garrison, IGameDefinitionDataProvider definitions)
    : TutorialKeyHandler(TutorialKeys.GarrisonCollectTutorial)
{
    public override bool IsTriggerEnabled() =>
        tutorials.IsTutorialFinished(TutorialKeys.RestoreCastleTutorial)
        && garrison.GetCurrentProducedRewards().OfType<ResourceReward>().FirstOrDefault(reward => reward.Resource.DefinitionId == ResourceIds.Gold) is { } gold
        && gold.Amount >= definitions.Get<GlobalConstantsDefinition>("garrison").GetValue("minCollectCoinAmount");
}

enum CraftingRoomSaveKey
{
    Start,
    CraftingInProgress,
}

/// <summary>The first spell: when he can pay for it, or while something boils already.</summary>
sealed class CraftingRoomTutorialKeyHandler(
    ITutorialDataProvider tutorials,
    IRoomsDataProvider rooms,
    ICraftingDataProvider crafting,
    IResourcesDataProvider resources,
    IGameDefinitionDataProvider definitions) : TutorialKeyHandler(TutorialKeys.CraftingRoomTutorial)
{
    const string FirstSpell = "spell_petrify";

    bool CanPayFirstSpell => definitions.Get<SpellDefinition>(FirstSpell).Recipe is { } recipe && resources.HasNeededResources(recipe.Costs);

    public override bool IsTriggerEnabled() =>
        tutorials.IsTutorialFinished(TutorialKeys.GarrisonCollectTutorial)
        && rooms.IsRoomUnlocked(definitions.Get<RoomDefinition>(CraftingModel.CraftingProductionSourceId))
        && (crafting.IsCraftingInProgress || CanPayFirstSpell);

    public override int DetermineTutorialStepToContinueFrom(IReadOnlyList<TutorialStep> steps) =>
        crafting.IsCraftingInProgress ? FindResumePoint(steps, CraftingRoomSaveKey.CraftingInProgress) : 0;
}

sealed class TutorialQuickSwapSpellKeyHandler(
    ISpellDataProvider spells, IResourcesDataProvider resources, IGameDefinitionDataProvider definitions)
    : TutorialKeyHandler(TutorialKeys.QuickSpellSwapTutorial)
{
    const string Spell = "spell_miniBoss";

    public override bool IsTriggerEnabled()
    {
        var spell = definitions.Get<SpellDefinition>(Spell);
        return spells.GetAvailableAmount(spell) > 0 && resources.GetResourceAmount(ResourceIds.Trophies) >= spell.UnlockTrophies;
    }
}
