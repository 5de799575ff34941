using System.Globalization;

namespace Quorvel.Data;

/// <summary>Something that happens at a certain time in a wave.</summary>
public abstract class WaveEvent(int secondsSinceWaveStart)
{
    public int SecondsSinceWaveStart { get; } = secondsSinceWaveStart;
}

public sealed class SpawnMonstersWaveEvent(
    int secondsSinceWaveStart,
    MonsterDefinition monster,
    int baseHealth,
    byte pathId,
    int monsterAmount,
    float secondsBetweenSpawns) : WaveEvent(secondsSinceWaveStart)
{
    public MonsterDefinition Monster { get; } = monster;
    public int BaseHealth { get; } = baseHealth;
    public byte PathId { get; } = pathId;
    public int MonsterAmount { get; } = monsterAmount;
    public float SecondsBetweenSpawns { get; } = secondsBetweenSpawns;

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"SpawnMonsterWaveEvent(id={Monster.DefinitionId}, health={BaseHealth}, path={PathId})");
}

/// <summary>From here on, new monsters start with this health, multiplied by their own factor.</summary>
public sealed class SetMonsterBaseHealth(int secondsSinceWaveStart, int baseHealth) : WaveEvent(secondsSinceWaveStart)
{
    public int BaseHealth { get; } = baseHealth;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"SetMonsterBaseHealth({BaseHealth})");
}

public sealed class ToggleFrenzyMode(int secondsSinceWaveStart, bool enabled) : WaveEvent(secondsSinceWaveStart)
{
    public bool Enabled { get; } = enabled;

    public override string ToString() => $"ToggleFrenzyMode({Enabled})";
}
