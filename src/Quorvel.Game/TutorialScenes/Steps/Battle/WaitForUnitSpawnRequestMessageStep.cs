using System.Collections;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Waits until a unit is placed. Until then the free slots stay highlighted, even after a tap or a failed drop.</summary>
sealed class WaitForUnitSpawnRequestMessageStep : TutorialStep
{
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IBattleSimulationDataProvider battleSimulationDataProvider = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IPositionProvider positionProvider = null!;
    bool unitSpawned;

    public override IEnumerator Run()
    {
        messageHubService.Subscribe<BattleMessages.SpawnUnitMessage>(_ => unitSpawned = true, this);
        messageHubService.Subscribe<BattleMessages.UnitInteractionUnitDropMessage>(OnDrop, this);
        TouchInput.FingerTap += OnFingerTap;
        yield return Wait.Until(() => unitSpawned);
        StopListening();
    }

    protected override void OnDestroyed() => StopListening();

    void StopListening()
    {
        messageHubService?.UnsubscribeAll(this);
        TouchInput.FingerTap -= OnFingerTap;
    }

    void OnFingerTap(Finger finger) => StartRoutine(ShowSlotsAgain());

    void OnDrop(BattleMessages.UnitInteractionUnitDropMessage message)
    {
        if (!message.ValidDrop)
            StartRoutine(ShowSlotsAgain());
    }

    IEnumerator ShowSlotsAgain()
    {
        yield return Wait.EndOfFrame;
        // This tap may have placed the unit.
        if (unitSpawned)
            yield break;
        UnitInteractionHelper.SetUnitViewHighlights(
            battleSimulationDataProvider, playerProvider, simulationController, positionProvider, show: true);
    }
}
