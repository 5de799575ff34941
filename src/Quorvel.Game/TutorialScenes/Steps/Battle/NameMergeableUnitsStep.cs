using System.Collections;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Waits until two of the player's units can merge, and registers their slots under two keys.</summary>
sealed class NameMergeableUnitsStep : TutorialStep
{
    [Authored] readonly TutorialObjectKey first;
    [Authored] readonly TutorialObjectKey second;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IBattleSimulationDataProvider battleSimulationDataProvider = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;

    public override IEnumerator Run()
    {
        (UnitPosition, UnitPosition)? pair = null;
        yield return Wait.Until(() => (pair = FindPair()) is not null);
        Register(first, pair!.Value.Item1);
        Register(second, pair.Value.Item2);
    }

    protected override void OnDisabled()
    {
        registry.RemoveUiElement(first, "");
        registry.RemoveUiElement(second, "");
    }

    void Register(string key, UnitPosition position)
    {
        if (registry.GetUiElement(BoardPositions.GetTutorialKey(position)) is { } slot)
            registry.AddUiElement(key, "", slot);
    }

    (UnitPosition, UnitPosition)? FindPair()
    {
        var player = playerProvider.GetOwnPlayerId();
        var units = simulationController.CurrentFrame.State.Units;
        for (int i = 0; i < units.Count; i++)
            for (int j = i + 1; j < units.Count; j++)
                if (units[i].OwnerId == player && units[j].OwnerId == player && battleSimulationDataProvider.AreUnitsMergeable(units[i], units[j], logError: false))
                    return (units[i].Position, units[j].Position);
        return null;
    }
}
