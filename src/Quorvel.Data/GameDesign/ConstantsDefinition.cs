using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>The constants of the whole game. There is only one instance.</summary>
public sealed class ConstantsDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    public PlayerNameConstantsDefinition PlayerNameConstants { get; set; } = new();
    public CrmConstantsDefinition CrmConstants { get; set; } = new();
}

/// <summary>The rules for player names.</summary>
public sealed class PlayerNameConstantsDefinition
{
    public int PlayerNameMinLength { get; set; }
    public int PlayerNameMaxLength { get; set; }

    /// <summary>A match anywhere in the name counts, so the pattern must be anchored.</summary>
    public string PlayerNamePattern { get; set; } = "";
}

public sealed class CrmConstantsDefinition
{
    public TimeSpan PollInterval { get; set; }
    public TimeSpan MaxContentFetchDelay { get; set; }
    public TimeSpan MaxInstantContentFetchDelay { get; set; }
}

/// <summary>The growth of a frenzy. Battles read theirs from the global constants; these are for a separate mode.</summary>
public sealed class FrenzyModeConstantsDefinition(Fix64 bossSpeedBonus, Fix64 miniBossSpawnInterval)
{
    public Fix64 BossSpeedBonus { get; } = bossSpeedBonus;
    public Fix64 MiniBossSpawnInterval { get; } = miniBossSpawnInterval;
}
