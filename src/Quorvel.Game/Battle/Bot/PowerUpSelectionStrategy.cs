using Quorvel.Data;
using Quorvel.Simulation;
using Quorvel.StateCharts;

namespace Quorvel.Battle;

/// <summary>Selects one of the offered power-ups that are useful for the bot's units. It acts at once instead of proposing an action, as the offer ends soon.</summary>
public sealed class PowerUpSelectionStrategy(int priority, IRandomProvider randomProvider, IMatchService matchService) : Strategy(priority)
{
    public override void Start(PlayerId playerId, IReadOnlySimulationFrame currentFrame)
    {
        base.Start(playerId, currentFrame);
        messageHub.Subscribe<SimulationMessages.WavePhaseStartedMessage>(OnWavePhaseStarted, this);
    }

    protected override void SetupStateChartContainer(IStateChartEditor editor)
    {
    }

    void OnWavePhaseStarted(SimulationMessages.WavePhaseStartedMessage message)
    {
        if (message.Phase.Type != WavePhaseType.PowerUpSelection)
            return;

        // The battle has advanced since the bot last received a frame.
        var frame = simulationController.CurrentFrame;
        var opponent = battleDataProvider.GetMatchContext().GetOpponentId();
        var offers = frame.State.GetPlayerEntity(opponent)!.PowerUpData.RandomPowerUpsForWave ?? [];
        var candidates = offers.Where(offer => IsOfUse(offer.PowerUpId)).ToList();
        if (candidates.Count == 0)
            return;

        var pick = candidates[randomProvider.GetIntInRange(playerId, frame.Tick, 0, candidates.Count)];
        matchService.SelectPowerUp(opponent, pick, frame.State.GetCurrentWave(), frame.Tick);
        logger.Log($"Bot: PowerUpSelectionStrategy pick \"{pick.PowerUpId}\"");
    }

    bool IsOfUse(string powerUpId) => powerUpId switch
    {
        "powerUp_everlastingPain" => HasUnit("unit_poisoner") || HasUnit("unit_alchemist"),
        "powerUp_multiDamage" => HasUnit("unit_lightningMage") || HasUnit("unit_fireMage"),
        _ => true,
    };

    bool HasUnit(string unitDefinitionId) => GetOwnUnits().Any(unit => unit.DefinitionId == unitDefinitionId);
}
