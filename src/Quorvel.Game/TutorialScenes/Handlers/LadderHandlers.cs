using Quorvel.Data;
using Quorvel.Ladders;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Introduces the ladder's rewards when the player has reached its second step.</summary>
sealed class ArenaLadderRewardsTutorialKeyHandler(IArenaLadderDataProvider arenaLadder, IResourcesDataProvider resources)
    : TutorialKeyHandler(TutorialKeys.ArenaLadderRewardsTutorial)
{
    public override bool IsTriggerEnabled() =>
        arenaLadder.GetLadderDefinition().SortedSteps is [_, var second, ..]
        && resources.GetResourceAmount(ResourceIds.Trophies) >= second.RequiredResourceAmount;
}

sealed class TutorialRewardKeyHandler(ITutorialDataProvider tutorials, IArenaLadderDataProvider arenaLadder)
    : TutorialKeyHandler(TutorialKeys.RewardTutorial)
{
    public override bool IsTriggerEnabled() => tutorials.IsTutorialFinished(TutorialKeys.LivesTutorial) && arenaLadder.HasUnclaimedRewards();
}

sealed class TutorialPvPIntroHandler(IPveLadderDataProvider pveLadder) : TutorialKeyHandler(TutorialKeys.PvPIntro)
{
    public override bool IsTriggerEnabled() => pveLadder.IsPvpUnlockable();
}

enum TutorialSecondBattleIntroSaveKey
{
    AfterReward,
}

/// <summary>Explains the map between the first and the second battle. Players who have won more already know it.</summary>
sealed class TutorialSecondBattleHandler(IPveLadderDataProvider pveLadder) : TutorialKeyHandler(TutorialKeys.SecondBattleIntro)
{
    const long RequiredLadderProgress = 10;

    public override bool IsTriggerEnabled() => pveLadder.GetLadderProgress().MaxProgress == RequiredLadderProgress;

    public override int DetermineTutorialStepToContinueFrom(IReadOnlyList<TutorialStep> steps) =>
        pveLadder.GetLadderProgress().LastClaimedStep?.RequiredResourceAmount == RequiredLadderProgress
            ? FindResumePoint(steps, TutorialSecondBattleIntroSaveKey.AfterReward)
            : 0;
}
