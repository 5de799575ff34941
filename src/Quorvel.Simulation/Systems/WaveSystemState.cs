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
public sealed record WaveSystemWavePhase(WavePhaseType Type, uint DurationInTicks, uint PhaseStartTick);

/// <summary>One monster that a player is to get, or the wave's usual one under its placeholder.</summary>
public readonly record struct MonsterSpawnData(string MonsterDefinitionId, bool RespawnOnEnemy);

public sealed class WaveSystemState : SystemState
{
    [Transient]
    readonly TickSubscribers<Action<WavePhaseType, WavePhaseType>> wavePhaseChanged = new();

    [Transient]
    readonly TickSubscribers<Action<uint>> waveChanged = new();

    readonly List<PlayerState> players = [];
    uint currentWave;
    WaveSystemWavePhase? phase;

    public WaveSystemState()
    {
    }

    WaveSystemState(WaveSystemState source)
    {
        currentWave = source.currentWave;
        phase = source.phase;
        CurrentWaveStartTick = source.CurrentWaveStartTick;
        WaveBossDefinitionId = source.WaveBossDefinitionId;
        MonsterBaseHealth = source.MonsterBaseHealth;
        foreach (var player in source.players)
            players.Add(player.Copy());
    }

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

    /// <summary>Of the monsters from the players' queues; the wave's events raise it.</summary>
    public int MonsterBaseHealth { get; set; }

    public PlayerState GetPlayerSystemState(PlayerId playerId)
    {
        foreach (var player in players)
        {
            if (player.PlayerId == playerId)
                return player;
        }

        var created = new PlayerState(playerId);
        players.Add(created);
        return created;
    }

    public void AddMonsterToSpawnQueue(PlayerId playerId, string monsterDefinitionId, bool respawnOnEnemy) =>
        GetPlayerSystemState(playerId).SpawnQueue.Add(new MonsterSpawnData(monsterDefinitionId, respawnOnEnemy));

    public override void OnFrameComplete()
    {
        wavePhaseChanged.Clear();
        waveChanged.Clear();
    }

    public override SystemState Copy() => new WaveSystemState(this);

    public sealed class PlayerState(PlayerId playerId) : ICopyable<PlayerState>
    {
        public PlayerId PlayerId { get; } = playerId;

        /// <summary>Monsters on their way to the player, the next one first.</summary>
        public List<MonsterSpawnData> SpawnQueue { get; private init; } = [];

        public PlayerState Copy() => new(PlayerId) { SpawnQueue = [.. SpawnQueue] };
    }
}
