using System.Diagnostics.CodeAnalysis;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

public enum WavePhaseType
{
    /// <summary>The wave's monsters come and walk.</summary>
    NormalMonster = 0,

    BossMonster = 1,

    /// <summary>Players choose a power-up for the coming wave.</summary>
    PowerUpSelection = 2,

    PowerUpPresentation = 3,

    /// <summary>The coming wave's boss is being revealed.</summary>
    NextBossSelection = 4,

    NextBossSelectionOutro = 5,

    /// <summary>The very start of a battle.</summary>
    PlayerIntroduction = 6,

    /// <summary>Between the normal monsters and the boss.</summary>
    BossMonsterIntroduction = 7,

    /// <summary>The lull before a wave, which a player may skip.</summary>
    Warmup = 8,
}

/// <summary>One phase of a wave. A change of phase makes a new one, so frames and messages share them.</summary>
public sealed record WaveSystemWavePhase(WavePhaseType Type, uint DurationInTicks, uint PhaseStartTick)
{
    public uint GetTicksInPhase(uint tick) => tick - PhaseStartTick;

    public bool IsOver(uint tick) => GetTicksInPhase(tick) >= DurationInTicks;

    /// <summary>The same phase, cut off at that tick.</summary>
    public WaveSystemWavePhase EndAt(uint tick) => this with { DurationInTicks = GetTicksInPhase(tick) };
}

/// <summary>Where the battle stands between its waves.</summary>
public sealed class WaveSystemState : SystemStateWithPlayerState<WaveSystemState.PlayerState>
{
    [Transient]
    TickSubscribers<Action<WavePhaseType, WavePhaseType>> wavePhaseChanged = new();

    [Transient]
    TickSubscribers<Action<uint>> waveChanged = new();

    uint currentWave;
    WaveSystemWavePhase? phase;

    // Both are raised within a tick, and their subscribers stay for that tick only.

    /// <summary>The new phase and the one before.</summary>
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

    /// <summary>Its warm-up counts.</summary>
    public uint CurrentWaveStartTick { get; set; }

    /// <summary>None in a wave without a boss.</summary>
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

    /// <summary>Of the wave's events, the first that is still to come.</summary>
    public int NextWaveEventIndex { get; set; }

    /// <summary>Of the monsters from the players' queues; the wave's events raise it.</summary>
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

        /// <summary>Monsters on their way to the player, the next one first.</summary>
        public IReadOnlyCollection<MonsterSpawnData> SpawnQueue => spawnQueue;

        /// <summary>What the player left alive when the boss came. The boss has it on top.</summary>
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
