using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>What the rules, the views and the bot ask about the battle, so that nobody needs to know which system keeps it.</summary>
public static class ReadOnlySimulationStateExtensions
{
    public static T GetSystemState<T>(this IReadOnlySimulationState state) where T : SystemState, new() =>
        ((SimulationState)state).GetSystemState<T>();

    /// <summary>0 before the first wave.</summary>
    public static uint GetCurrentWave(this IReadOnlySimulationState state) => state.GetSystemState<WaveSystemState>().CurrentWave;

    public static uint GetCurrentWaveStartTick(this IReadOnlySimulationState state) =>
        state.GetSystemState<WaveSystemState>().CurrentWaveStartTick;

    public static string? GetWaveBossDefinitionId(this IReadOnlySimulationState state) =>
        state.GetSystemState<WaveSystemState>().WaveBossDefinitionId;

    public static WavePhaseType GetCurrentWavePhase(this IReadOnlySimulationState state) =>
        state.GetSystemState<WaveSystemState>().Phase!.Type;

    public static bool IsBossPhaseActive(this IReadOnlySimulationState state) => state.GetCurrentWavePhase() == WavePhaseType.BossMonster;

    /// <summary>Whether ordinary commands count at present.</summary>
    public static bool IsPlayPhase(this IReadOnlySimulationState state) => state.GetCurrentWavePhase()
        is WavePhaseType.NormalMonster or WavePhaseType.BossMonster or WavePhaseType.BossMonsterIntroduction or WavePhaseType.Warmup;

    /// <summary>
    /// In ticks, counted from the wave's start: a warm-up is meant to use it up, too. It wraps around when the time is over: whoever shows
    /// it reads it as a signed number first.
    /// </summary>
    public static uint GetRemainingWaveDuration(this IReadOnlySimulationState state, uint tick, IBattleSimulationDataProvider battleDataProvider) =>
        battleDataProvider.GetWaveNormalMonsterPhaseDurationInTicks(state.GetCurrentWave()) + state.GetCurrentWaveStartTick() - tick;

    /// <summary>The deck index of the player's next unit.</summary>
    public static int GetNextUnitSpawnIndex(this IReadOnlySimulationState state, PlayerId playerId) =>
        state.GetSystemState<SpawnUnitActionSystemState>().GetPlayerSystemState(playerId).NextSpawnIndex;

    /// <summary>The tick from which on the spell may be cast again; false when it was never cast.</summary>
    public static bool GetSpellReadyTick(this IReadOnlySimulationState state, PlayerId playerId, string spellDefinitionId, out uint readyTick) =>
        state.GetSystemState<UseSpellActionSystemState>().GetPlayerSystemState(playerId).GetReadyTick(spellDefinitionId, out readyTick);

    public static int GetFrenzyModeRequiredKills(this IReadOnlySimulationState state) =>
        state.GetSystemState<FrenzyModeSystemState>().RequiredKills;

    public static string GetFrenzyModeWinner(this IReadOnlySimulationState state) =>
        state.GetSystemState<FrenzyModeSystemState>().FrenzyModeWinner.ToString();
}
