using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>
/// Advances the battle from wave to wave through its phases: boss reveal, power-up choice, warm-up, monsters, boss. After the last wave of
/// a finite battle the phase stays, and <see cref="EndSimulationSystem"/> ends the battle.
/// </summary>
sealed class WaveSystem : System
{
    static readonly uint TicksBetweenQueueSpawns = TickUtils.SecondsToTicks(0.5f);
    static readonly uint TicksBossSelectionPhase = TickUtils.SecondsToTicks(3);
    static readonly uint TicksBossSelectionPhaseOutro = TickUtils.SecondsToTicks(1);
    static readonly uint TicksPowerUpSelectionPhase = TickUtils.SecondsToTicks(7);
    static readonly uint TicksPowerUpPresentationPhase = TickUtils.SecondsToTicks(3.4f);
    static readonly uint TicksBossTransitionPhase = TickUtils.SecondsToTicks(5);

    readonly LocalLogger logger = new(LoggerSimulation.Simulation_System);
    readonly PlayerPowerUpUpdateSubSystem powerUpUpdateSubSystem;
    readonly MonsterSpawnSubSystem monsterSpawnSubSystem;
    readonly FrenzyModeSubSystem frenzyModeSubSystem;
    readonly Action<SimulationFrame, SkipWarmupAction> skipWarmup;

    public WaveSystem(BattleProviders providers, PlayerPowerUpUpdateSubSystem powerUpUpdateSubSystem) : base(providers)
    {
        this.powerUpUpdateSubSystem = powerUpUpdateSubSystem;
        monsterSpawnSubSystem = new MonsterSpawnSubSystem(providers, logger);
        frenzyModeSubSystem = new FrenzyModeSubSystem(battleDataProvider);
        skipWarmup = SkipWarmup;
    }

    public override void Initialize(SimulationFrame frame)
    {
        var waveState = frame.State.GetSystemState<WaveSystemState>();
        waveState.CurrentWave = 0;
        waveState.CurrentWaveStartTick = 0;
        SetPhase(frame, waveState, WavePhaseType.PlayerIntroduction, 0);
    }

    public override void Tick(SimulationFrame frame)
    {
        var waveState = frame.State.GetSystemState<WaveSystemState>();
        monsterSpawnSubSystem.SpawnDueMonsters(frame, waveState);
        if (waveState.Phase!.Type is WavePhaseType.NormalMonster or WavePhaseType.BossMonster or WavePhaseType.Warmup)
            frame.State.BattleStats.TicksInMonsterPhases++;

        // Not a switch: each check sees the phase that the previous ones set, so that phases without duration pass within a tick. The order
        // matters, too: after a warm-up the monster phase is first processed at its tick 1, otherwise at its tick 0.
        if (waveState.Phase.Type == WavePhaseType.PlayerIntroduction)
            TickPlayerIntroduction(frame, waveState);
        if (waveState.Phase.Type == WavePhaseType.BossMonsterIntroduction)
            TickBossMonsterIntroduction(frame, waveState);
        if (waveState.Phase.Type == WavePhaseType.BossMonster)
            TickBossMonster(frame, waveState);
        if (waveState.Phase.Type == WavePhaseType.PowerUpSelection)
            TickPowerUpSelection(frame, waveState);
        if (waveState.Phase.Type == WavePhaseType.PowerUpPresentation)
            TickPowerUpPresentation(frame, waveState);
        if (waveState.Phase.Type == WavePhaseType.NextBossSelection)
            TickNextBossSelection(frame, waveState);
        if (waveState.Phase.Type == WavePhaseType.NextBossSelectionOutro)
            TickNextBossSelectionOutro(frame, waveState);
        if (waveState.Phase.Type == WavePhaseType.NormalMonster)
            TickNormalMonster(frame, waveState);
        if (waveState.Phase.Type == WavePhaseType.Warmup)
            TickWarmup(frame, waveState);

        CompleteWaves(frame, waveState);
        frame.ForEachAction(skipWarmup);
    }

    void TickPlayerIntroduction(SimulationFrame frame, WaveSystemState waveState)
    {
        if (waveState.Phase!.GetTicksInPhase(frame.Tick) <= waveState.Phase.DurationInTicks)
            AnnouncePhaseStart(frame, waveState);
        if (waveState.Phase.IsOver(frame.Tick))
            TryStartNextWave(frame, waveState);
    }

    void TickBossMonsterIntroduction(SimulationFrame frame, WaveSystemState waveState)
    {
        if (!waveState.Phase!.IsOver(frame.Tick))
            return;

        AnnouncePhaseEnd(frame, waveState);
        monsterSpawnSubSystem.SpawnBosses(frame, waveState);
        SetPhase(frame, waveState, WavePhaseType.BossMonster, 0);
        AnnouncePhaseStart(frame, waveState);
    }

    /// <summary>Lasts until no monsters are left on either board.</summary>
    void TickBossMonster(SimulationFrame frame, WaveSystemState waveState)
    {
        if (frame.State.Monsters.Count > 0)
            return;

        foreach (var player in frame.State.Players)
            CompleteWave(frame.State, player.OwnerId, waveState.CurrentWave);
        TryStartNextWave(frame, waveState);
    }

    void TickPowerUpSelection(SimulationFrame frame, WaveSystemState waveState)
    {
        // In a long battle, players may have no power-ups left to choose from. The phase does not wait for them.
        var haveAllChosen = true;
        foreach (var player in frame.State.Players)
            haveAllChosen &= !player.PowerUpData.IsValid || player.SelectedPowerUpIds.ContainsKey(waveState.CurrentWave);
        if (haveAllChosen)
            waveState.Phase = waveState.Phase!.EndAt(frame.Tick);
        if (!waveState.Phase!.IsOver(frame.Tick))
            return;

        // Executed later in this tick, like a choice that arrives at the last moment.
        foreach (var player in frame.State.Players)
        {
            if (!player.SelectedPowerUpIds.ContainsKey(waveState.CurrentWave) && !IsChoosing(frame, player, waveState.CurrentWave))
                frame.AddAction(new PowerUpForceSelectionAction(player.OwnerId, frame.Tick, waveState.CurrentWave));
        }

        ChangePhase(frame, waveState, WavePhaseType.PowerUpPresentation, TicksPowerUpPresentationPhase);
    }

    bool IsChoosing(SimulationFrame frame, PlayerEntity player, uint wave)
    {
        foreach (var action in frame.Actions)
        {
            if (action is PowerUpSelectionAction selection
                && selection.PlayerId == player.OwnerId
                && selection.WaveId == wave
                && powerUpUpdateSubSystem.CanSelect(player, selection.PowerUpDefinitionInfo))
            {
                return true;
            }
        }

        return false;
    }

    void TickPowerUpPresentation(SimulationFrame frame, WaveSystemState waveState)
    {
        if (!waveState.Phase!.IsOver(frame.Tick))
            return;

        AnnouncePhaseEnd(frame, waveState);
        StartNewWave(frame, waveState);
        AnnouncePhaseStart(frame, waveState);
        powerUpUpdateSubSystem.ApplyPowerUps(frame);
    }

    void TickNextBossSelection(SimulationFrame frame, WaveSystemState waveState)
    {
        if (waveState.Phase!.IsOver(frame.Tick))
            ChangePhase(frame, waveState, WavePhaseType.NextBossSelectionOutro, TicksBossSelectionPhaseOutro);
    }

    void TickNextBossSelectionOutro(SimulationFrame frame, WaveSystemState waveState)
    {
        if (!waveState.Phase!.IsOver(frame.Tick))
            return;

        AnnouncePhaseEnd(frame, waveState);
        SetupWaveStart(frame, waveState);
        AnnouncePhaseStart(frame, waveState);
    }

    void TickNormalMonster(SimulationFrame frame, WaveSystemState waveState)
    {
        if (IsNormalPhaseInProgress(frame, waveState))
        {
            PlayNormalPhase(frame, waveState);
        }
        else if (waveState.WaveBossDefinitionId is null)
        {
            TryStartNextWave(frame, waveState);
        }
        else
        {
            logger.Log("Start Spawn Boss Phase");
            AnnouncePhaseEnd(frame, waveState);
            ToggleFrenzyMode(frame, waveState, isActive: false);
            monsterSpawnSubSystem.PrepareForBosses(frame, waveState);
            SetPhase(frame, waveState, WavePhaseType.BossMonsterIntroduction, TicksBossTransitionPhase);
            AnnouncePhaseStart(frame, waveState);
        }
    }

    void TickWarmup(SimulationFrame frame, WaveSystemState waveState)
    {
        if (waveState.Phase!.IsOver(frame.Tick))
        {
            AnnouncePhaseEnd(frame, waveState);
            SetupNormalPhase(frame, waveState);
            AnnouncePhaseStart(frame, waveState);
            return;
        }

        var warmup = battleDataProvider.GetWaveWarmupConfig(waveState.CurrentWave);
        if (waveState.Phase.GetTicksInPhase(frame.Tick) == TickUtils.SecondsToTicks(warmup.StartDelay))
        {
            frame.State.AddSimulationMessage(
                new SimulationMessages.WarmupCanBeSkippedMessage(TickUtils.SecondsToTicks(warmup.SkippableDuration)));
        }
    }

    void TryStartNextWave(SimulationFrame frame, WaveSystemState waveState)
    {
        if (battleDataProvider.GetMatchContext().UseFiniteWaves && waveState.CurrentWave >= battleDataProvider.GetWaveCount())
            return;

        logger.Log("Start Next Wave Phase");
        AnnouncePhaseEnd(frame, waveState);
        SetupNextWavePreparationPhase(frame, waveState);
        AnnouncePhaseStart(frame, waveState);
    }

    void SetupNextWavePreparationPhase(SimulationFrame frame, WaveSystemState waveState)
    {
        var bosses = battleDataProvider.GetPossibleBossDefinitions(waveState.CurrentWave + 1);
        logger.Log($"SetupNextWavePreparationPhase - Possible bosses: {string.Join(',', bosses)}");
        if (bosses.Count == 0)
        {
            waveState.WaveBossDefinitionId = null;
            SetupWaveStart(frame, waveState);
            return;
        }

        waveState.WaveBossDefinitionId = bosses[randomProvider.GetIntInRange(frame.Tick, 0, bosses.Count)];
        SetPhase(frame, waveState, WavePhaseType.NextBossSelection, TicksBossSelectionPhase);
    }

    void SetupWaveStart(SimulationFrame frame, WaveSystemState waveState)
    {
        // In battles with experience, its levels offer the power-ups.
        if (!battleDataProvider.GetMatchContext().UsePowerUps || battleDataProvider.UsesExperience())
        {
            StartNewWave(frame, waveState);
            return;
        }

        powerUpUpdateSubSystem.UpdatePlayerPowerUps(frame);
        SetPhase(frame, waveState, WavePhaseType.PowerUpSelection, TicksPowerUpSelectionPhase);
    }

    void StartNewWave(SimulationFrame frame, WaveSystemState waveState)
    {
        logger.Log($"Start next wave {waveState.CurrentWave + 1}");
        waveState.CurrentWave++;
        waveState.CurrentWaveStartTick = frame.Tick;

        var warmup = battleDataProvider.GetWaveWarmupConfig(waveState.CurrentWave).GetTotalDuration();
        if (warmup > 0)
            SetPhase(frame, waveState, WavePhaseType.Warmup, TickUtils.SecondsToTicks(warmup));
        else
            SetupNormalPhase(frame, waveState);
        frame.State.AddSimulationMessage(new SimulationMessages.WaveStartedMessage(waveState.CurrentWave));
    }

    void SetupNormalPhase(SimulationFrame frame, WaveSystemState waveState)
    {
        waveState.IsFrenzyModeActive = false;
        waveState.NextWaveEventIndex = 0;
        waveState.MonsterBaseHealth = 0;
        SetPhase(
            frame,
            waveState,
            WavePhaseType.NormalMonster,
            battleDataProvider.GetWaveNormalMonsterPhaseDurationInTicks(waveState.CurrentWave));
        monsterSpawnSubSystem.QueueWaveSpawns(waveState);
    }

    bool IsNormalPhaseInProgress(SimulationFrame frame, WaveSystemState waveState)
    {
        if (!waveState.Phase!.IsOver(frame.Tick))
            return true;
        if (!battleDataProvider.WaveWaitsForAllMonstersDead(waveState.CurrentWave))
            return false;

        foreach (var monster in frame.State.Monsters)
        {
            if (monster.OriginalWave == waveState.CurrentWave)
                return true;
        }

        return false;
    }

    void PlayNormalPhase(SimulationFrame frame, WaveSystemState waveState)
    {
        var ticksInPhase = waveState.Phase!.GetTicksInPhase(frame.Tick);
        var events = battleDataProvider.GetWaveEvents(waveState.CurrentWave);
        for (; waveState.NextWaveEventIndex < events.Count; waveState.NextWaveEventIndex++)
        {
            var waveEvent = events[waveState.NextWaveEventIndex];
            if (TickUtils.SecondsToTicks(waveEvent.SecondsSinceWaveStart) > ticksInPhase)
                break;

            ProcessWaveEvent(frame, waveState, waveEvent);
        }

        if (CheatStates.FrenzyModeActive is { } isForced && isForced != waveState.IsFrenzyModeActive)
            ToggleFrenzyMode(frame, waveState, isForced);
        if (waveState.IsFrenzyModeActive)
            frenzyModeSubSystem.Tick(frame);
        if (ticksInPhase % TicksBetweenQueueSpawns == 0)
            monsterSpawnSubSystem.SpawnFromPlayerQueues(frame, waveState);
    }

    void ProcessWaveEvent(SimulationFrame frame, WaveSystemState waveState, WaveEvent waveEvent)
    {
        switch (waveEvent)
        {
            case SpawnMonstersWaveEvent:
                // Already queued when the phase began.
                break;
            case SetMonsterBaseHealth change:
                waveState.MonsterBaseHealth = change.BaseHealth;
                break;
            case ToggleFrenzyMode toggle:
                if (toggle.Enabled != waveState.IsFrenzyModeActive)
                    ToggleFrenzyMode(frame, waveState, toggle.Enabled);
                break;
            default:
                logger.Error($"Unhandled wave event type: {waveEvent.GetType().Name}");
                break;
        }
    }

    void ToggleFrenzyMode(SimulationFrame frame, WaveSystemState waveState, bool isActive)
    {
        waveState.IsFrenzyModeActive = isActive;
        frenzyModeSubSystem.ToggleFrenzyMode(frame, waveState.CurrentWave, isActive);
    }

    /// <summary>Each player completes a wave without a boss once all of its monsters on their board are gone, which may be several waves later.</summary>
    static void CompleteWaves(SimulationFrame frame, WaveSystemState waveState)
    {
        var isCurrentWaveOver =
            waveState.Phase!.Type == WavePhaseType.NormalMonster
            && waveState.Phase.IsOver(frame.Tick)
            && waveState.WaveBossDefinitionId is null;
        var end = isCurrentWaveOver ? waveState.CurrentWave + 1 : waveState.CurrentWave;
        foreach (var player in frame.State.Players)
        {
            var completedWaves = frame.State.BattleStats.GetStatsForPlayer(player.OwnerId).CompletedWaves;
            for (var wave = 1u; wave < end; wave++)
            {
                if (!completedWaves.Contains(wave) && !HasMonsterOfWave(frame.State, player.OwnerId, wave))
                    CompleteWave(frame.State, player.OwnerId, wave);
            }
        }
    }

    static bool HasMonsterOfWave(SimulationState state, PlayerId playerId, uint wave)
    {
        foreach (var monster in state.Monsters)
        {
            if (monster.OriginalWave == wave && monster.OwnerId == playerId)
                return true;
        }

        return false;
    }

    static void CompleteWave(SimulationState state, PlayerId playerId, uint wave)
    {
        if (state.BattleStats.GetStatsForPlayer(playerId).CompletedWaves.Add(wave))
            state.AddSimulationMessage(new SimulationMessages.WaveCompletedMessage(wave));
    }

    /// <summary>Ends the warm-up and rewards the player with mana: the earlier, the more.</summary>
    void SkipWarmup(SimulationFrame frame, SkipWarmupAction action)
    {
        var waveState = frame.State.GetSystemState<WaveSystemState>();
        var phase = waveState.Phase!;
        if (phase.Type != WavePhaseType.Warmup)
        {
            logger.Error("SkipWarmupAction is only allowed in the warmup phase.");
            return;
        }

        var warmup = battleDataProvider.GetWaveWarmupConfig(waveState.CurrentWave);
        var startDelay = (int)TickUtils.SecondsToTicks(warmup.StartDelay);
        var ticksInPhase = (int)phase.GetTicksInPhase(frame.Tick);
        if (ticksInPhase < startDelay)
        {
            logger.Error("SkipWarmupAction is only allowed after the start delay.");
            return;
        }

        // Avoids a division by zero if another skip in this tick has already ended the warm-up.
        var duration = (int)phase.DurationInTicks;
        if (duration == startDelay)
            return;

        var share = Fix64.Clamp((Fix64)(duration - ticksInPhase) / (duration - startDelay), Fix64.Zero, Fix64.One);
        var reward = warmup.SkipManaReward * share;
        frame.State.GetPlayerEntity(action.PlayerId)!.GetComponent<ManaComponent>()!.Gain(frame, reward);
        waveState.Phase = phase.EndAt(frame.Tick);
        frame.State.AddSimulationMessage(new SimulationMessages.WarmupSkippedMessage(action.ButtonIndex, (long)reward));
    }

    static void SetPhase(SimulationFrame frame, WaveSystemState waveState, WavePhaseType type, uint duration) =>
        waveState.Phase = new WaveSystemWavePhase(type, duration, frame.Tick);

    static void ChangePhase(SimulationFrame frame, WaveSystemState waveState, WavePhaseType type, uint duration)
    {
        AnnouncePhaseEnd(frame, waveState);
        SetPhase(frame, waveState, type, duration);
        AnnouncePhaseStart(frame, waveState);
    }

    static void AnnouncePhaseStart(SimulationFrame frame, WaveSystemState waveState) =>
        frame.State.AddSimulationMessage(new SimulationMessages.WavePhaseStartedMessage(waveState.CurrentWave, waveState.Phase!));

    static void AnnouncePhaseEnd(SimulationFrame frame, WaveSystemState waveState) =>
        frame.State.AddSimulationMessage(new SimulationMessages.WavePhaseEndedMessage(waveState.CurrentWave, waveState.Phase!));
}
