using System.Diagnostics.CodeAnalysis;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

public enum WavePhaseType
{
    /// <summary>The wave's monsters spawn and advance.</summary>
    NormalMonster = 0,

    BossMonster = 1,

    /// <summary>Players choose a power-up for the coming wave.</summary>
    PowerUpSelection = 2,

    PowerUpPresentation = 3,

    /// <summary>The coming wave's boss is being revealed.</summary>
    NextBossSelection = 4,

    NextBossSelectionOutro = 5,

    /// <summary>The start of a battle, before the first wave.</summary>
    PlayerIntroduction = 6,

    /// <summary>Between the normal monsters and the boss.</summary>
    BossMonsterIntroduction = 7,

    /// <summary>The pause before a wave's monsters, which a player may skip.</summary>
    Warmup = 8,
}

/// <summary>A phase of a wave. Immutable, so frames and messages share it.</summary>
public sealed record WaveSystemWavePhase(WavePhaseType Type, uint DurationInTicks, uint PhaseStartTick)
{
    public uint GetTicksInPhase(uint tick) => tick - PhaseStartTick;

    public bool IsOver(uint tick) => GetTicksInPhase(tick) >= DurationInTicks;

    /// <summary>The same phase, shortened to end at this tick.</summary>
    public WaveSystemWavePhase EndAt(uint tick) => this with { DurationInTicks = GetTicksInPhase(tick) };
}

/// <summary>The battle's progress through its waves.</summary>
public sealed class WaveSystemState : SystemStateWithPlayerState<WaveSystemState.PlayerState>
{
    [Transient]
    TickSubscribers<Action<WavePhaseType, WavePhaseType>> wavePhaseChanged = new();

    [Transient]
    TickSubscribers<Action<uint>> waveChanged = new();

    uint currentWave;
    WaveSystemWavePhase? phase;

    // Subscriptions to both events last until the end of the tick.

    /// <summary>Passes the new and the previous phase.</summary>
    public event Action<WavePhaseType, WavePhaseType> OnWavePhaseChanged
    {
        add => wavePhaseChanged.Add(value);
        remove => wavePhaseChanged.Remove(value);
    }

    public event Action<uint> OnWaveChanged
    {
        add => waveChanged.Add(value);
        remove => waveChanged.Remove(value);
    }

    /// <summary>0 before the first wave.</summary>
    public uint CurrentWave
    {
        get => currentWave;
        set
        {
            currentWave = value;
            for (int i = 0, count = waveChanged.Count; i < count; i++)
                waveChanged[i](value);
        }
    }

    /// <summary>The first tick of the wave, including its warm-up.</summary>
    public uint CurrentWaveStartTick { get; set; }

    /// <summary>Null in a wave without a boss.</summary>
    public string? WaveBossDefinitionId { get; set; }

    public WaveSystemWavePhase? Phase
    {
        get => phase;
        set
        {
            var previous = phase?.Type ?? WavePhaseType.PlayerIntroduction;
            phase = value;
            for (int i = 0, count = wavePhaseChanged.Count; i < count; i++)
                wavePhaseChanged[i](value!.Type, previous);
        }
    }

    /// <summary>The index of the wave's next event.</summary>
    public int NextWaveEventIndex { get; set; }

    /// <summary>The base health of monsters from the players' queues, set by the wave's events.</summary>
    public int MonsterBaseHealth { get; set; }

    public bool IsFrenzyModeActive { get; set; }

    /// <summary>The monsters that the waves send to every player.</summary>
    public MonsterSpawnQueue GlobalSpawnQueue { get; private set; } = new();

    public void AddMonsterToSpawnQueue(PlayerId playerId, string monsterDefinitionId, bool respawnOnEnemy) =>
        GetPlayerSystemState(playerId).AddMonsterToSpawnQueue(monsterDefinitionId, respawnOnEnemy);

    public override void OnFrameComplete()
    {
        wavePhaseChanged.Clear();
        waveChanged.Clear();
    }

    public override SystemState Copy()
    {
        var copy = (WaveSystemState)base.Copy();
        copy.wavePhaseChanged = new TickSubscribers<Action<WavePhaseType, WavePhaseType>>();
        copy.waveChanged = new TickSubscribers<Action<uint>>();
        copy.GlobalSpawnQueue = GlobalSpawnQueue.Copy();
        return copy;
    }

    public sealed class PlayerState : ICopyable<PlayerState>
    {
        Queue<MonsterSpawnData> spawnQueue = [];

        /// <summary>The monsters queued for the player, the next one first.</summary>
        public IReadOnlyCollection<MonsterSpawnData> SpawnQueue => spawnQueue;

        /// <summary>The health of the monsters that the player left alive, which is added to that of the boss.</summary>
        public Fix64 RemainingMonsterHealth { get; set; }

        public void AddMonsterToSpawnQueue(string monsterDefinitionId, bool respawnOnEnemy) =>
            spawnQueue.Enqueue(new MonsterSpawnData(monsterDefinitionId, respawnOnEnemy));

        public bool TryGetNextMonsterDefinitionId([NotNullWhen(true)] out string? monsterDefinitionId, out bool respawnOnEnemy)
        {
            var isFound = spawnQueue.TryDequeue(out var next);
            (monsterDefinitionId, respawnOnEnemy) = (next.MonsterDefinitionId, next.RespawnOnEnemy);
            return isFound;
        }

        public void ClearSpawnQueue() => spawnQueue.Clear();

        public PlayerState Copy()
        {
            var copy = (PlayerState)MemberwiseClone();
            copy.spawnQueue = new Queue<MonsterSpawnData>(spawnQueue);
            return copy;
        }
    }
}
