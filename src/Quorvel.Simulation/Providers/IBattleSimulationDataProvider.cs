using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>The rules of the current battle, as systems and behaviour nodes ask for them. The first wave is number 1.</summary>
public interface IBattleSimulationDataProvider : IBattleDataProvider
{
    MatchContext GetMatchContext();

    /// <summary>The behaviours of that id, ready for one entity.</summary>
    BehaviorList GetBehaviors(string behaviorId);

    uint GetWaveNormalMonsterPhaseDurationInTicks(uint wave);
    bool WaveWaitsForAllMonstersDead(uint wave);

    /// <summary>The share of a path of that length that a monster of speed factor 1 covers per tick.</summary>
    Fix64 GetMonsterBaseSpeed(Fix64 pathLength);

    string GetDefaultMonsterDefinitionId();
    IReadOnlyList<string> GetPossibleBossDefinitions(uint wave);
    int GetBossBaseHealth(uint wave);
    int GetFrenzyModeRequiredKills(uint wave);
    bool HasSpawnsOnPath(uint wave, int pathId);
    WarmupConfig GetWaveWarmupConfig(uint wave);

    /// <summary>Kills earn experience, and its levels offer power-ups.</summary>
    bool UsesExperience();

    bool IsBotBattle();
    bool IsPveBattle();

    /// <summary>Against a human on another device; a battle against the bot is none.</summary>
    bool IsPvpBattle();

    int GetWaveCount();
    IReadOnlyList<WaveEvent> GetWaveEvents(uint wave);
    Fix64 GetWaveValue(uint wave, string valueName);
    int GetTotalUnitPositionCount(PlayerId playerId);

    /// <summary>In the order of the board's slots.</summary>
    IReadOnlyList<UnitPosition> GetFreeUnitPositions(IReadOnlySimulationState state, PlayerId playerId);

    bool HasFreeUnitPosition(IReadOnlySimulationState state, PlayerId playerId);

    /// <summary>Whether the rules let the two merge; the log says why not, when asked.</summary>
    bool AreUnitsMergeable(IReadOnlyUnitEntity? startUnit, IReadOnlyUnitEntity? endUnit, bool logError);

    /// <summary>The same for a unit that is bought straight into the merge.</summary>
    bool AreUnitsMergeableWithUnitId(string startUnitId, IReadOnlyUnitEntity? endUnit, bool logError);

    bool IsUnitLocked(string unitDefinitionId);
}
