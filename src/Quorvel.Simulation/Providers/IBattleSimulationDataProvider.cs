using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Provides the rules of the current battle to systems and behaviour nodes. Waves are numbered from 1.</summary>
public interface IBattleSimulationDataProvider : IBattleDataProvider
{
    MatchContext GetMatchContext();

    /// <summary>The behaviours with this id, as instances for a single entity.</summary>
    BehaviorList GetBehaviors(string behaviorId);

    uint GetWaveNormalMonsterPhaseDurationInTicks(uint wave);
    bool WaveWaitsForAllMonstersDead(uint wave);

    /// <summary>The fraction of a path of this length that a monster with speed factor 1 covers per tick.</summary>
    Fix64 GetMonsterBaseSpeed(Fix64 pathLength);

    string GetDefaultMonsterDefinitionId();
    IReadOnlyList<string> GetPossibleBossDefinitions(uint wave);
    int GetBossBaseHealth(uint wave);
    int GetFrenzyModeRequiredKills(uint wave);
    bool HasSpawnsOnPath(uint wave, int pathId);
    WarmupConfig GetWaveWarmupConfig(uint wave);

    /// <summary>Whether monsters give experience, and its levels offer power-ups.</summary>
    bool UsesExperience();

    bool IsBotBattle();
    bool IsPveBattle();

    /// <summary>Whether the opponent is a human on another device. False against the bot.</summary>
    bool IsPvpBattle();

    int GetWaveCount();
    IReadOnlyList<WaveEvent> GetWaveEvents(uint wave);
    Fix64 GetWaveValue(uint wave, string valueName);
    int GetTotalUnitPositionCount(PlayerId playerId);

    /// <summary>In the order of the board's slots.</summary>
    IReadOnlyList<UnitPosition> GetFreeUnitPositions(IReadOnlySimulationState state, PlayerId playerId);

    bool HasFreeUnitPosition(IReadOnlySimulationState state, PlayerId playerId);

    /// <summary>Whether the rules allow the two units to merge. Optionally logs the reason if they do not.</summary>
    bool AreUnitsMergeable(IReadOnlyUnitEntity? startUnit, IReadOnlyUnitEntity? endUnit, bool logError);

    /// <summary>The same for a unit that is bought directly into the merge.</summary>
    bool AreUnitsMergeableWithUnitId(string startUnitId, IReadOnlyUnitEntity? endUnit, bool logError);

    bool IsUnitLocked(string unitDefinitionId);
}
