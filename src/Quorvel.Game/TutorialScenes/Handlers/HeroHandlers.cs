using Quorvel.Data;
using Quorvel.Ladders;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Units;

namespace Quorvel.TutorialScenes;

enum TrainingRoomTutorialSaveKeys
{
    UpgradeUnit,
    UnitUpgraded,
}

/// <summary>Teaches the archer's first upgrade, as soon as the player can afford it.</summary>
sealed class TrainingRoomTutorialKeyHandler(
    ITutorialDataProvider tutorials, IArenaLadderDataProvider arenaLadder, IUnitsDataProvider units, IResourcesDataProvider resources)
    : TutorialKeyHandler(TutorialKeys.TrainingRoomTutorial)
{
    const string Archer = "unit_archer";
    const long RequiredTrophies = 30;
    const int FirstLevel = 1;

    public override bool IsTriggerEnabled() =>
        tutorials.IsTutorialFinished(TutorialKeys.ArenaLadderRewardsTutorial)
        && arenaLadder.GetLadderProgress().CurrentProgress >= RequiredTrophies
        && resources.GetResourceAmount(Archer) >= units.GetRequiredCardsAmountForNextLevel(UnitRarity.Common, FirstLevel)
        && resources.GetResourceAmount(ResourceIds.Gold) >= units.GetRequiredGoldAmountForNextLevel(UnitRarity.Common, FirstLevel);

    public override int DetermineTutorialStepToContinueFrom(IReadOnlyList<TutorialStep> steps) =>
        units.GetUnit(Archer) is { Level: > FirstLevel } ? FindResumePoint(steps, TrainingRoomTutorialSaveKeys.UnitUpgraded) : 0;
}

sealed class PostUpgradeUnitTutorialKeyHandler(ITutorialDataProvider tutorials) : TutorialKeyHandler(TutorialKeys.PostUpgradeUnitTutorial)
{
    public override bool IsTriggerEnabled() => tutorials.IsTutorialFinished(TutorialKeys.TrainingRoomTutorial);
}
