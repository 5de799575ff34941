using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Places a unit from the player's deck on a free slot. The battle only accepts this while monsters are coming.</summary>
sealed class SpawnSpecificUnitStep : DirectTutorialStep
{
    static readonly LocalLogger logger = new(LoggerGame.Game_Tutorial);

    [Authored] readonly string unitName = "";
    [Authored] readonly bool hasNoCost;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IBattleSimulationDataProvider battleSimulationDataProvider = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;

    public override void Execute()
    {
        var player = playerProvider.GetOwnPlayerId();
        int index = battleSimulationDataProvider.GetMatchContext().GetPlayer(player)!.Deck.ToList().FindIndex(card => card.DefinitionId == unitName);
        if (index < 0)
            logger.Error($"Player has no unit of type {unitName} in their deck.");
        else
            simulationController.RecordAction(new SpawnSpecificUnitCheatAction(player, simulationController.CurrentFrame.Tick, index, hasNoCost));
    }
}
