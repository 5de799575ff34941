using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>
/// The waves of the current battle and the behaviours it has used. Wave 0 is the time before the first wave and has no definition. Waves
/// after the last one repeat it.
/// </summary>
public sealed class BattleSimulationModel
{
    const string DefaultMonsterDefinitionId = "monster_regular";

    /// <summary>The speed of a monster with speed factor 1, in world units.</summary>
    const float MonsterUnitsPerSecond = 0.8f;

    /// <summary>Three seconds, in ticks.</summary>
    public static readonly uint WaveZeroDuration = TickUtils.SecondsToTicks(3);

    static readonly IReadOnlyList<string> NoBossesList = [];
    static readonly IReadOnlyList<WaveEvent> NoEvents = [];

    readonly Fix64 monsterBaseSpeed = (Fix64)MonsterUnitsPerSecond / Config.TickRateInHzAsFix64;
    IReadOnlyList<WaveDefinition>? waves;

    /// <summary>Prototypes that never run: entities get copies.</summary>
    public Dictionary<string, BehaviorList> BehaviorsCache { get; } = [];

    public void SetupWaves(IReadOnlyList<WaveDefinition> waveDefinitions) => waves = [.. waveDefinitions];

    public WaveDefinition? GetWaveData(uint wave)
    {
        var index = (int)Math.Min(wave, (uint)GetWaveCount());
        return index == 0 ? null : waves![index - 1];
    }

    public int GetWaveCount() => (waves ?? throw new InvalidOperationException("The waves of the battle have not been set up.")).Count;

    public IReadOnlyList<WaveEvent> GetWaveEvents(uint wave) => GetWaveData(wave)?.Events ?? NoEvents;

    /// <summary>The duration of the normal monster phase.</summary>
    public uint GetWaveDurationInTicks(uint wave) =>
        GetWaveData(wave) is { } data ? TickUtils.SecondsToTicks(data.SpawningDurationInSeconds) : WaveZeroDuration;

    public bool WaveWaitsForAllMonstersDead(uint wave) => GetWaveData(wave)?.WaitForAllMonstersDead ?? false;

    public bool HasSpawnsOnPath(uint wave, int pathId)
    {
        var events = GetWaveEvents(wave);
        for (var i = 0; i < events.Count; i++)
        {
            if (events[i] is SpawnMonstersWaveEvent spawn && spawn.PathId == pathId)
                return true;
        }

        return false;
    }

    public WarmupConfig GetWaveWarmupConfig(uint wave) => GetWaveData(wave)?.Warmup ?? default;

    public static string GetDefaultMonsterDefinitionId() => DefaultMonsterDefinitionId;

    /// <summary>The fraction of a path of this length that a monster with speed factor 1 covers per tick.</summary>
    public Fix64 GetMonsterBaseSpeed(Fix64 pathLength) => monsterBaseSpeed / pathLength;

    public IReadOnlyList<string> GetPossibleBossDefinitions(uint wave) => GetWaveData(wave)?.PossibleBosses ?? NoBossesList;

    public int GetBossBaseHealth(uint wave) => GetWaveData(wave)?.BossBaseHitPoints ?? 0;

    public int GetFrenzyModeRequiredKills(uint wave) => GetRequiredWaveData(wave).FrenzyModeRequiredKills;

    public Fix64 GetWaveValue(uint wave, string valueName) => valueName switch
    {
        "baseMana" => GetRequiredWaveData(wave).BaseMana,
        "bossBaseHitPoints" => GetRequiredWaveData(wave).BossBaseHitPoints,
        _ => throw new NotImplementedException($"Unknown wave value: {valueName}"),
    };

    WaveDefinition GetRequiredWaveData(uint wave) => GetWaveData(wave)
        ?? throw new InvalidOperationException(string.Create(CultureInfo.InvariantCulture, $"Wave {wave} has no definition."));
}
