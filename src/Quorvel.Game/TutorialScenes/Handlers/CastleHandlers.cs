using Quorvel.Crafting;
using Quorvel.Data;
using Quorvel.Garrison;
using Quorvel.MainMenu;
using Quorvel.Rewards;
using Quorvel.Rooms;
using Quorvel.Simulation;
using Quorvel.Spells;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>A tutorial in the castle. If it was started manually while the castle is locked, it could never be completed.</summary>
abstract class CastleTutorialKeyHandler(TutorialKeys key, CastleUnlock castle) : TutorialKeyHandler(key), IBreakableTutorialKeyHandler
{
    protected CastleUnlock Castle => castle;
    public bool IsSolvable(IReadOnlyList<TutorialStep> steps, int startIndex) => castle.IsCastleUnlocked;
}

sealed class RestoreCastleTutorialHandler(CastleUnlock castle, IResourcesDataProvider resources)
    : CastleTutorialKeyHandler(TutorialKeys.RestoreCastleTutorial, castle)
{
    public override bool IsTriggerEnabled() => resources.GetResourceAmount(ResourceIds.Trophies)
        >= Castle.Trophies;
}

/// <summary>Starts as soon as there is enough gold to collect.</summary>
sealed class GarrisonResourcesTutorialKeyHandler(
    CastleUnlock castle, ITutorialDataProvider tutorials, IGarrisonService garrison, IGameDefinitionDataProvider definitions)
    : CastleTutorialKeyHandler(TutorialKeys.GarrisonCollectTutorial, castle)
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

/// <summary>Teaches crafting the first spell. Starts when the player can afford it, or is already crafting.</summary>
sealed class CraftingRoomTutorialKeyHandler(
    CastleUnlock castle,
    ITutorialDataProvider tutorials,
    IRoomsDataProvider rooms,
    ICraftingDataProvider crafting,
    IResourcesDataProvider resources,
    IGameDefinitionDataProvider definitions)
    : CastleTutorialKeyHandler(TutorialKeys.CraftingRoomTutorial, castle)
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
    CastleUnlock castle, ISpellDataProvider spells, IResourcesDataProvider resources, IGameDefinitionDataProvider definitions)
    : CastleTutorialKeyHandler(TutorialKeys.QuickSpellSwapTutorial, castle)
{
    const string Spell = "spell_miniBoss";

    public override bool IsTriggerEnabled()
    {
        var spell = definitions.Get<SpellDefinition>(Spell);
        return spells.GetAvailableAmount(spell) > 0 && resources.GetResourceAmount(ResourceIds.Trophies) >= spell.UnlockTrophies;
    }
}
