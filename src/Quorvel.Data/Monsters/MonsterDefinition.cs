using Quorvel.Core;

namespace Quorvel.Data;

public enum MonsterCategory
{
    Invalid = 0,
    Regular = 1,
    Fast = 2,
    MiniBoss = 3,
    Boss = 4,
}

/// <summary>A monster that walks the paths. Its factors are applied to the values of the wave.</summary>
public sealed class MonsterDefinition(string definitionId) : GameDesignDefinitionWithVariables(definitionId)
{
    public MonsterCategory Category { get; private set; }
    public Fix64 HitPointFactor { get; private set; }
    public Fix64 SpeedFactor { get; private set; }
    public Fix64 ManaFactor { get; private set; }

    /// <summary>The battle experience that the player gains when it is killed or reaches the end of its path.</summary>
    public int Experience { get; private set; }

    public void Update(
        MonsterCategory category,
        Fix64 hitPointFactor,
        Fix64 speedFactor,
        Fix64 manaFactor,
        int experience,
        Dictionary<string, Fix64> updatedVariables)
    {
        Category = category;
        HitPointFactor = hitPointFactor;
        SpeedFactor = speedFactor;
        ManaFactor = manaFactor;
        Experience = experience;
        SetVariables(updatedVariables);
    }
}
