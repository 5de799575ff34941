namespace Quorvel.Data;

/// <summary>A condition in the game design that unlocks an offer, a feature or a step.</summary>
public abstract class Requirement
{
    /// <summary>The ID of what is required, e.g. of a resource.</summary>
    public string Id { get; set; } = "";
}

/// <summary>Met if any of several requirements is met.</summary>
public sealed class OrRequirement : Requirement
{
    /// <summary>If null, the requirement is met; if empty, it never is.</summary>
    public List<Requirement>? Requirements { get; set; }
}

/// <summary>Met if the player owns the amount.</summary>
public sealed class ResourceRequirement : Requirement
{
    public long Amount { get; set; }
}

/// <summary>Met if the player can still gain more of the resource.</summary>
public sealed class ResourceCapNotReachedRequirement : Requirement;

/// <summary>Met if all flags in the first list are on, and none in the second.</summary>
public sealed class FeatureFlagRequirement(List<string> featureFlags, List<string> inverseFeatureFlags) : Requirement
{
    public List<string> FeatureFlags { get; } = featureFlags;
    public List<string> InverseFeatureFlags { get; } = inverseFeatureFlags;
}
