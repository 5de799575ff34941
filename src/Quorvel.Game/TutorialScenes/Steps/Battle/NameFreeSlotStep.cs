using Quorvel.Battle;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Registers a free slot under a key, because a hand must not point at an occupied one.</summary>
sealed class NameFreeSlotStep : DirectTutorialStep
{
    [Authored] readonly TutorialObjectKey tutorialKey;

    /// <summary>Used if it is free.</summary>
    [Authored] readonly TutorialObjectKey preferred;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IBattleSimulationDataProvider battleSimulationDataProvider = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;

    public override void Execute()
    {
        string[] free = [.. battleSimulationDataProvider.GetFreeUnitPositions(simulationController.CurrentFrame.State, playerProvider.GetOwnPlayerId())
            .Select(BoardPositions.GetTutorialKey)];
        if (free.Length > 0 && registry.GetUiElement(free.Contains((string)preferred) ? preferred : free[0]) is { } slot)
            registry.AddUiElement(tutorialKey, "", slot);
    }

    protected override void OnDisabled()
    {
        if (tutorialKey != "")
            registry.RemoveUiElement(tutorialKey, "");
    }
}
