namespace Quorvel.Data;

/// <summary>A numbered wave of a battle, with its monsters and rewards.</summary>
public sealed class WaveDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    /// <summary>The number of equal parts of the wave's duration. Each step of the wave takes one of them.</summary>
    public const int WaveEventBracketCount = 24;

    public int Index { get; private set; }
    public int BaseMana { get; private set; }
    public int BossBaseHitPoints { get; private set; }

    /// <summary>The IDs of the monsters from which the boss is drawn.</summary>
    public IReadOnlyList<string> PossibleBosses { get; private set; } = [];

    /// <summary>Sorted by time.</summary>
    public IReadOnlyList<WaveEvent> Events { get; private set; } = [];

    public int FrenzyModeRequiredKills { get; private set; }
    public WarmupConfig Warmup { get; private set; }
    public float SpawningDurationInSeconds { get; private set; }
    public bool WaitForAllMonstersDead { get; private set; }

    /// <summary>Sets a wave that is defined by individual events, as in a match configuration.</summary>
    public void Update(
        int index,
        int baseMana,
        int bossBaseHitPoints,
        IReadOnlyList<string> bosses,
        int frenzyModeRequiredKills,
        IReadOnlyList<WaveEvent> events,
        WarmupConfig warmup,
        float restDuration,
        bool waitForAllMonstersDead)
    {
        Index = index;
        BaseMana = baseMana;
        BossBaseHitPoints = bossBaseHitPoints;
        PossibleBosses = bosses;
        FrenzyModeRequiredKills = frenzyModeRequiredKills;
        Events = events;
        Warmup = warmup;
        SpawningDurationInSeconds = CalculateSpawningDuration(events) + restDuration;
        WaitForAllMonstersDead = waitForAllMonstersDead;
    }

    /// <summary>Sets a wave that is defined by steps, which are spread evenly over its duration.</summary>
    public void Update(
        int index,
        int duration,
        int baseMana,
        int bossBaseHitPoints,
        IReadOnlyList<string> bosses,
        int frenzyModeRequiredKills,
        List<WaveIncrement> waveIncrements)
    {
        waveIncrements.Sort((left, right) => left.OrderIndex.CompareTo(right.OrderIndex));
        var bracket = duration / WaveEventBracketCount;
        Update(index, baseMana, bossBaseHitPoints, bosses, frenzyModeRequiredKills, CreateEvents(waveIncrements, bracket), default, bracket, false);
    }

    static List<WaveEvent> CreateEvents(List<WaveIncrement> increments, int bracket)
    {
        var events = new List<WaveEvent>();
        var time = 0;
        var baseHealth = 0;
        var isFrenzyMode = false;
        foreach (var increment in increments)
        {
            if (increment.MonsterBaseHitPoints != baseHealth)
            {
                baseHealth = increment.MonsterBaseHitPoints;
                events.Add(new SetMonsterBaseHealth(time, baseHealth));
            }

            if (increment.OriginalSpawn is { } monster)
                events.Add(new SpawnMonstersWaveEvent(time, monster, baseHealth, pathId: 0, monsterAmount: 1, secondsBetweenSpawns: 0));

            if (increment.IsFrenzyModeActive != isFrenzyMode)
            {
                isFrenzyMode = increment.IsFrenzyModeActive;
                events.Add(new ToggleFrenzyMode(time, isFrenzyMode));
            }

            time += bracket;
        }

        return events;
    }

    static float CalculateSpawningDuration(IReadOnlyList<WaveEvent> events)
    {
        var duration = 0f;
        foreach (var waveEvent in events)
        {
            float end = waveEvent.SecondsSinceWaveStart;
            if (waveEvent is SpawnMonstersWaveEvent spawn)
                end += spawn.SecondsBetweenSpawns * (spawn.MonsterAmount - 1);

            if (end > duration)
                duration = end;
        }

        return duration;
    }
}

/// <summary>The pause before a wave. The player gets mana for skipping the rest of it.</summary>
public readonly record struct WarmupConfig(float StartDelay, float SkippableDuration, int SkipManaReward)
{
    public float GetTotalDuration() => StartDelay + SkippableDuration;
}

/// <summary>A step of a wave whose steps are spread evenly over its duration.</summary>
/// <param name="OriginalSpawn">The monster that spawns with this step, if any.</param>
public sealed record WaveIncrement(int OrderIndex, MonsterDefinition? OriginalSpawn, int MonsterBaseHitPoints, bool IsFrenzyModeActive);
