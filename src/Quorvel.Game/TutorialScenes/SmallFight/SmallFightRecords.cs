using Quorvel.Engine;

namespace Quorvel.TutorialScenes;

/// <summary>One kind of pest, by the name of its template.</summary>
[AuthoredType]
public sealed class MonsterAsset
{
    [Authored] public string MonsterId { get; private set; } = "";

    public static MonsterAsset Parse(string id) => new() { MonsterId = id };
}

/// <summary>One kind of hero, by the name of his template.</summary>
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

    /// <summary>Higher ranks than there are numbers take the last one.</summary>
    public float GetShootFrequency(int mergeRank) => ShootFrequencies[Math.Min(mergeRank, ShootFrequencies.Count) - 1];
}
