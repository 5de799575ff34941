using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Queries on the battle's state that hide which system stores the answer.</summary>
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

    /// <summary>Whether the current phase accepts ordinary player actions.</summary>
    public static bool IsPlayPhase(this IReadOnlySimulationState state) => state.GetCurrentWavePhase()
        is WavePhaseType.NormalMonster or WavePhaseType.BossMonster or WavePhaseType.BossMonsterIntroduction or WavePhaseType.Warmup;

    /// <summary>
    /// The remaining ticks of the wave's normal monster phase, intentionally counted from the start of the warm-up. Wraps around below
    /// zero, so cast it to a signed integer first.
    /// </summary>
    public static uint GetRemainingWaveDuration(this IReadOnlySimulationState state, uint tick, IBattleSimulationDataProvider battleDataProvider) =>
        battleDataProvider.GetWaveNormalMonsterPhaseDurationInTicks(state.GetCurrentWave()) + state.GetCurrentWaveStartTick() - tick;

    /// <summary>The tick in which the wave's normal monster phase ends, unless a player still shortens the warm-up before it.</summary>
    public static uint GetNormalPhaseEndTick(this IReadOnlySimulationState state, IBattleSimulationDataProvider battleDataProvider)
    {
        var phase = state.GetSystemState<WaveSystemState>().Phase!;
        var start = phase.Type switch
        {
            WavePhaseType.Warmup => phase.PhaseStartTick + phase.DurationInTicks,
            WavePhaseType.NormalMonster => phase.PhaseStartTick,
            _ => state.GetCurrentWaveStartTick(),
        };
        return start + battleDataProvider.GetWaveNormalMonsterPhaseDurationInTicks(state.GetCurrentWave());
    }

    /// <summary>The deck index of the player's next unit.</summary>
    public static int GetNextUnitSpawnIndex(this IReadOnlySimulationState state, PlayerId playerId) =>
        state.GetSystemState<SpawnUnitActionSystemState>().GetPlayerSystemState(playerId).NextSpawnIndex;

    /// <summary>Gives the first tick in which the spell can be cast again. False if it was never cast.</summary>
    public static bool GetSpellReadyTick(this IReadOnlySimulationState state, PlayerId playerId, string spellDefinitionId, out uint readyTick) =>
        state.GetSystemState<UseSpellActionSystemState>().GetPlayerSystemState(playerId).GetReadyTick(spellDefinitionId, out readyTick);

    public static int GetFrenzyModeRequiredKills(this IReadOnlySimulationState state) =>
        state.GetSystemState<FrenzyModeSystemState>().RequiredKills;

    public static string GetFrenzyModeWinner(this IReadOnlySimulationState state) =>
        state.GetSystemState<FrenzyModeSystemState>().FrenzyModeWinner.ToString();
}
