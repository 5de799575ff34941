using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

public sealed class BattleSimulationDataProvider(
    IBattleDataProvider battleDataProvider,
    BattleSimulationModel battleSimulationModel,
    BehaviorFactory behaviorFactory,
    IBattleAssetsProvider battleAssetsProvider,
    IMatchDataProvider matchDataProvider,
    IPositionProvider positionProvider) : IBattleSimulationDataProvider
{
    /// <summary>Used when a cheat forces frenzy mode in a wave that requires no kills.</summary>
    const int CheatedFrenzyModeKills = 10;

    public MatchContext GetMatchContext() => matchDataProvider.GetContext();

    public BehaviorList GetBehaviors(string behaviorId)
    {
        if (!battleSimulationModel.BehaviorsCache.TryGetValue(behaviorId, out var behaviors))
        {
            behaviors = new BehaviorList(behaviorFactory.CreateBehaviors(battleAssetsProvider.GetBehaviors(behaviorId)));
            battleSimulationModel.BehaviorsCache.Add(behaviorId, behaviors);
        }

        return behaviors.Lend();
    }

    public uint GetWaveNormalMonsterPhaseDurationInTicks(uint wave) => battleSimulationModel.GetWaveDurationInTicks(wave);
    public bool WaveWaitsForAllMonstersDead(uint wave) => battleSimulationModel.WaveWaitsForAllMonstersDead(wave);
    public Fix64 GetMonsterBaseSpeed(Fix64 pathLength) => battleSimulationModel.GetMonsterBaseSpeed(pathLength);
    public string GetDefaultMonsterDefinitionId() => BattleSimulationModel.GetDefaultMonsterDefinitionId();
    public IReadOnlyList<string> GetPossibleBossDefinitions(uint wave) => battleSimulationModel.GetPossibleBossDefinitions(wave);
    public int GetBossBaseHealth(uint wave) => battleSimulationModel.GetBossBaseHealth(wave);

    public int GetFrenzyModeRequiredKills(uint wave)
    {
        var kills = battleSimulationModel.GetFrenzyModeRequiredKills(wave);
        return kills == 0 && CheatStates.FrenzyModeActive == true ? CheatedFrenzyModeKills : kills;
    }

    public bool HasSpawnsOnPath(uint wave, int pathId) => battleSimulationModel.HasSpawnsOnPath(wave, pathId);
    public WarmupConfig GetWaveWarmupConfig(uint wave) => battleSimulationModel.GetWaveWarmupConfig(wave);
    public int GetWaveCount() => battleSimulationModel.GetWaveCount();
    public IReadOnlyList<WaveEvent> GetWaveEvents(uint wave) => battleSimulationModel.GetWaveEvents(wave);
    public Fix64 GetWaveValue(uint wave, string valueName) => battleSimulationModel.GetWaveValue(wave, valueName);

    public bool UsesExperience() => GetMatchContext() is { IsPvEBattle: true, UsePowerUps: true };
    public bool IsBotBattle() => GetMatchContext().IsBotMatch;
    public bool IsPveBattle() => GetMatchContext().IsPvEBattle;
    public bool IsPvpBattle() => GetMatchContext().IsTruePvpMatch;

    public int GetTotalUnitPositionCount(PlayerId playerId) => positionProvider.GetUnitPositions(playerId).Count;

    public IReadOnlyList<UnitPosition> GetFreeUnitPositions(IReadOnlySimulationState state, PlayerId playerId)
    {
        var slots = positionProvider.GetUnitPositions(playerId);
        var free = new List<UnitPosition>(slots.Count);
        for (var i = 0; i < slots.Count; i++)
        {
            if (!IsOccupied(state, playerId, slots[i]))
                free.Add(slots[i]);
        }

        return free;
    }

    public bool HasFreeUnitPosition(IReadOnlySimulationState state, PlayerId playerId)
    {
        var units = 0;
        for (var i = 0; i < state.Units.Count; i++)
        {
            if (state.Units[i].OwnerId == playerId)
                units++;
        }

        return units < GetTotalUnitPositionCount(playerId);
    }

    public bool AreUnitsMergeable(IReadOnlyUnitEntity? startUnit, IReadOnlyUnitEntity? endUnit, bool logError) =>
        Accept(GetMergeObstacle(startUnit, endUnit), logError);

    public bool AreUnitsMergeableWithUnitId(string startUnitId, IReadOnlyUnitEntity? endUnit, bool logError) =>
        Accept(GetMergeObstacle(startUnitId, endUnit), logError);

    public bool IsUnitLocked(string unitDefinitionId) =>
        GetMatchContext().PlayableUnits is { Count: > 0 } playableUnits && !playableUnits.Contains(unitDefinitionId);

    public int GetUnitSpawnManaCost(int currentUnitCount) => battleDataProvider.GetUnitSpawnManaCost(currentUnitCount);

    public int GetUnitSellReturn(int finalUnitCost, int unitMergeRank) =>
        battleDataProvider.GetUnitSellReturn(finalUnitCost, unitMergeRank);

    public int GetMaxUnitMergeRank() => battleDataProvider.GetMaxUnitMergeRank();
    public int GetMaxManaPowerUpLevel() => battleDataProvider.GetMaxManaPowerUpLevel();
    public int GetPlayerStartHealth() => battleDataProvider.GetPlayerStartHealth();
    public int GetPlayerStartMana() => battleDataProvider.GetPlayerStartMana();
    public Fix64 GetUnitSellPriceModifier() => battleDataProvider.GetUnitSellPriceModifier();
    public int GetManaPowerUpCost(int currentLevel) => battleDataProvider.GetManaPowerUpCost(currentLevel);
    public PlayerId GetWinningPlayerId() => battleDataProvider.GetWinningPlayerId();

    static bool IsOccupied(IReadOnlySimulationState state, PlayerId playerId, UnitPosition slot)
    {
        for (var i = 0; i < state.Units.Count; i++)
        {
            if (state.Units[i].OwnerId == playerId && state.Units[i].Position == slot)
                return true;
        }

        return false;
    }

    static bool Accept(string? obstacle, bool logError)
    {
        if (obstacle is null)
            return true;

        if (logError)
            CoreLogger.Error(LoggerSimulation.Simulation_System, obstacle);
        return false;
    }

    string? GetMergeObstacle(IReadOnlyUnitEntity? startUnit, IReadOnlyUnitEntity? endUnit)
    {
        if (startUnit is null || endUnit is null)
            return "Player tried to merge units that don't exist.";
        if (ReferenceEquals(startUnit, endUnit))
            return "Player tried to merge a unit with itself.";
        if (startUnit.MergeRank >= GetMaxUnitMergeRank() || endUnit.MergeRank >= GetMaxUnitMergeRank())
            return "Player tried to merge units that are already at max rank.";
        if (startUnit.MergeRank != endUnit.MergeRank)
            return "Player tried to merge units that are not of the same rank.";
        if (startUnit.DefinitionId != endUnit.DefinitionId && !GetMatchContext().UseSmartMerge)
            return "Player tried to merge a unit with different unit type.";
        if (startUnit.HasModifier(ModifierTag.Petrify) || endUnit.HasModifier(ModifierTag.Petrify))
            return "Player tried to merge units that are petrified.";
        return null;
    }

    string? GetMergeObstacle(string startUnitId, IReadOnlyUnitEntity? endUnit)
    {
        if (endUnit is null)
            return "Player tried to merge units that don't exist.";
        if (endUnit.MergeRank > 1)
            return "Player tried to merge units that are greater than MergeRank.";
        if (startUnitId != endUnit.DefinitionId && !GetMatchContext().UseSmartMerge)
            return "Player tried to merge a unit with different unit type.";
        if (endUnit.HasModifier(ModifierTag.Petrify))
            return "Player tried to merge units that are petrified.";
        return null;
    }
}
