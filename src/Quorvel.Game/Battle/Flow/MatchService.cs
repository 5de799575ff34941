using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Holds the current match, and sends the commands of all players. The simulation validates them.</summary>
public interface IMatchService
{
    MatchContext GetContext();
    void SetContext(MatchContext context);
    void UpdateMatch(IMatch? match);

    /// <param name="position"><see cref="UnitPosition.UndefinedBoardPosition"/> with the index −1 spawns the next unit in turn, on a random slot.</param>
    void SpawnUnit(PlayerId playerId, string unitToSpawnId, uint executionTick, UnitPosition position, int unitIndex);

    void MergeUnits(
        PlayerId playerId, EntityId startUnitId, UnitPosition startPosition, EntityId endUnitId, UnitPosition endPosition, uint executionTick);

    void InstantMergeUnit(PlayerId playerId, UnitView targetUnit, string unitId, int unitIndex, uint executionTick);
    void ManaPowerUp(PlayerId playerId, string unitDefinitionId, uint executionTick);

    /// <param name="powerUp">One of the offered power-ups.</param>
    void SelectPowerUp(PlayerId playerId, PlayerPowerUpInfo powerUp, uint waveId, uint executionTick);

    void CastSpell(PlayerId playerId, string spellDefinitionId, uint executionTick);
}

public sealed class MatchService(MatchModel model, IMessageHubService messageHub) : IMatchService
{
    /// <summary>The ID assigned by a game server. Empty without one, and before the first battle.</summary>
    public string MatchId => model.MatchContext?.Match?.Id ?? "";

    public MatchContext GetContext() => model.GetContext();

    public void SetContext(MatchContext context) => model.MatchContext = context;

    public void UpdateMatch(IMatch? match) => GetContext().UpdateMatch(match);

    public void StartMatch() => messageHub.Publish(new BattleMessages.StartMatchMessage());

    public void SpawnUnit(PlayerId playerId, string unitToSpawnId, uint executionTick, UnitPosition position, int unitIndex) =>
        messageHub.Publish(new BattleMessages.SpawnUnitMessage(executionTick, playerId, unitToSpawnId, position, unitIndex));

    public void MergeUnits(
        PlayerId playerId, EntityId startUnitId, UnitPosition startPosition, EntityId endUnitId, UnitPosition endPosition, uint executionTick) =>
        messageHub.Publish(new BattleMessages.MergeUnitsMessage(executionTick, playerId, startUnitId, startPosition, endUnitId, endPosition));

    public void InstantMergeUnit(PlayerId playerId, UnitView targetUnit, string unitId, int unitIndex, uint executionTick) =>
        messageHub.Publish(new BattleMessages.InstantMergeUnitMessage(
            executionTick, playerId, unitId, unitIndex, targetUnit.EntityId, targetUnit.BoardPosition));

    public void ManaPowerUp(PlayerId playerId, string unitDefinitionId, uint executionTick) =>
        messageHub.Publish(new BattleMessages.ManaPowerUpMessage(executionTick, playerId, unitDefinitionId));

    public void SelectPowerUp(PlayerId playerId, PlayerPowerUpInfo powerUp, uint waveId, uint executionTick) =>
        messageHub.Publish(new BattleMessages.PowerUpSelectMessage(executionTick, playerId, powerUp, waveId));

    public void CastSpell(PlayerId playerId, string spellDefinitionId, uint executionTick) =>
        messageHub.Publish(new BattleMessages.UseSpellMessage(executionTick, playerId, spellDefinitionId));
}
