using Quorvel.Engine;

namespace Quorvel.TutorialScenes;

/// <summary>A monster type, given by the name of its template.</summary>
[AuthoredType]
public sealed class MonsterAsset
{
    [Authored] public string MonsterId { get; private set; } = "";

    public static MonsterAsset Parse(string id) => new() { MonsterId = id };
}

/// <summary>A unit type, given by the name of its template.</summary>
[AuthoredType]
public sealed class UnitAsset
{
    [Authored] public string UnitId { get; private set; } = "";

    public static UnitAsset Parse(string id) => new() { UnitId = id };
}

/// <summary>The seconds between two shots, for each rank.</summary>
[AuthoredType]
public sealed class UnitFrequencyData
{
    [Authored] public UnitAsset UnitAsset { get; private set; } = null!;
    [Authored] public List<float> ShootFrequencies { get; private set; } = [];

    public static UnitFrequencyData Of(UnitAsset unit, List<float> shootFrequencies) => new() { UnitAsset = unit, ShootFrequencies = shootFrequencies };

    /// <summary>Ranks beyond the list use its last value.</summary>
    public float GetShootFrequency(int mergeRank) => ShootFrequencies[Math.Min(mergeRank, ShootFrequencies.Count) - 1];
}
