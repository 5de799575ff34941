using System.Numerics;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>In duels with manual placement, shows hesitant beginners how to drag a hero onto the board.</summary>
public sealed class HelpingHand : Component
{
    const long MaxRookieTrophies = 400;
    const float SecondsPerDrag = 1;

    /// <summary>With mana for this many heroes plus this reserve, an idle player is hesitating rather than saving.</summary>
    const int PlentyOfHeroes = 4, PlentyOfMana = 60;

    static readonly Fix64 maxInactiveTimeSinceLastAction = 5;

    [Authored] readonly SceneObject sourceObject = null!;
    [Authored] readonly Vector3 startOffset, startRotation, targetOffset, targetRotation;
    [Authored] readonly TutorialHandView handView = null!;

    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IBattleSimulationDataProvider battleDataProvider = null!;
    [Inject] readonly ITutorialDataProvider tutorialDataProvider = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    [Inject] readonly IResourcesDataProvider resourcesDataProvider = null!;

    bool isRookie;

    IReadOnlySimulationState Battle => simulationController.CurrentFrame.State;
    PlayerId PlayerId => playerProvider.GetOwnPlayerId();

    protected override void OnStart()
    {
        handView.HideHand();
        isRookie = resourcesDataProvider.GetResourceAmount(ResourceIds.Trophies) < MaxRookieTrophies;
        Owner.SetActive(battleDataProvider.GetMatchContext().UseManualPlacement);
    }

    protected override void OnUpdate(float dt)
    {
        if (!isRookie || !simulationController.MatchInitialized)
            return;
        var isNeeded = (CheatStates.HintHandInPvE || !battleDataProvider.IsPveBattle()) && IsBattleInValidState() && PlayerNeedsHint();
        if (isNeeded && !handView.IsShown)
            ShowHelpingHand();
        else if (!isNeeded && handView.IsShown)
            handView.HideHand();
    }

    bool IsBattleInValidState() =>
        Battle.IsSimulationRunning
        && Battle.GetCurrentWavePhase() is WavePhaseType.NormalMonster or WavePhaseType.BossMonster or WavePhaseType.BossMonsterIntroduction
        && !tutorialDataProvider.IsTutorialRunning();

    bool PlayerNeedsHint()
    {
        var player = Battle.GetPlayerEntity(PlayerId)!;
        return (int)player.GetMana() >= PlentyOfHeroes * player.GetFinalUnitCost(battleDataProvider) + PlentyOfMana
            && battleDataProvider.HasFreeUnitPosition(Battle, PlayerId)
            && TickUtils.TicksToSeconds(GetIdleTicks()) > maxInactiveTimeSinceLastAction;
    }

    /// <summary>
    /// In normal waves, only the idle time since the start of the wave counts, because the player may want to watch it first. In boss phases, earlier
    /// idle time counts too.
    /// </summary>
    uint GetIdleTicks()
    {
        var phase = Battle.GetSystemState<WaveSystemState>().Phase!;
        var lastDeed = phase.PhaseStartTick;
        // The actions are ordered by time, so the last match is the latest.
        var actions = Battle.BattleStats.GetStatsForPlayer(PlayerId).GetLatestActionPerTypes();
        for (var i = 0; i < actions.Count; i++)
        {
            if (actions[i] is SpawnUnitAction or MergeUnitsAction or ManaPowerUpAction
                && (actions[i].Tick >= phase.PhaseStartTick || phase.Type != WavePhaseType.NormalMonster))
            {
                lastDeed = actions[i].Tick;
            }
        }

        return simulationController.CurrentFrame.Tick - lastDeed;
    }

    void ShowHelpingHand()
    {
        var slot = battleDataProvider.GetFreeUnitPositions(Battle, PlayerId)[0];
        if (registry.GetUiElement(BoardPositions.GetTutorialKey(slot)) is not { } targetObject)
            return;
        handView.PlayDragAnimation(
            [new(sourceObject, startOffset, startRotation, OverrideUiSpace: false), new(targetObject, targetOffset, targetRotation, OverrideUiSpace: false)],
            SecondsPerDrag);
    }
}
