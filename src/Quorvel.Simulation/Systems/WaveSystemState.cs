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

public sealed class WaveSystemState : SystemState
{
    /// <summary>0 before the first wave.</summary>
    public uint CurrentWave { get; set; }

    public uint CurrentWaveStartTick { get; set; }

    /// <summary>None in a wave without a boss.</summary>
    public string? WaveBossDefinitionId { get; set; }

    public WaveSystemWavePhase? Phase { get; set; }

    public override SystemState Copy() => (SystemState)MemberwiseClone();
}
