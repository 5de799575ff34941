using System.Collections;
using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>A bonus that a player picks between the waves of a battle.</summary>
public sealed class PowerUpDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    public long UnlockTrophies { get; private set; }

    /// <summary>The first wave in which it may be active, so it is first offered in the selection before that wave. If negative, it is always available.</summary>
    public int UnlockWave { get; private set; }

    /// <summary>Only lasts for one wave: its level is removed when the next selection begins.</summary>
    public bool IsTemporary { get; private set; }

    public bool IsPvE { get; private set; }

    /// <summary>Level 1 first.</summary>
    public List<PowerUpLevel> PowerUpLevels { get; private set; } = [];

    public int MaxLevel => PowerUpLevels.Count;

    public void Update(long unlockTrophies, int unlockWave, bool isTemporary, bool isPvE, List<PowerUpLevel> powerUpLevels)
    {
        UnlockTrophies = unlockTrophies;
        UnlockWave = unlockWave;
        IsTemporary = isTemporary;
        IsPvE = isPvE;
        PowerUpLevels = powerUpLevels;
    }

    /// <summary>The level is clamped to the valid range.</summary>
    public PowerUpLevel GetPowerUpLevel(int level) => MaxLevel > 0
        ? PowerUpLevels[Math.Clamp(level - 1, 0, MaxLevel - 1)]
        : throw new ArgumentOutOfRangeException(nameof(level), level, $"Power-up {DefinitionId} has no levels.");
}

public sealed class PowerUpLevel(int level, Dictionary<string, Fix64> variables) : IEnumerable<KeyValuePair<string, Fix64>>
{
    public int Level { get; } = level;
    public int VariablesCount => variables.Count;

    public bool TryGetVariable(string variableName, out Fix64 value) => variables.TryGetValue(variableName, out value);

    /// <inheritdoc cref="GameDesignDefinitionWithVariables.InsertVariables"/>
    public string InsertVariables(string locaString) => VariableText.Insert(locaString, variables);

    public IEnumerator<KeyValuePair<string, Fix64>> GetEnumerator() => variables.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
