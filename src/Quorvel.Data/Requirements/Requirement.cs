namespace Quorvel.Data;

/// <summary>A condition of the game design that opens something: an offer, a feature, a step.</summary>
public abstract class Requirement
{
    /// <summary>What the requirement asks about; for resources, their id.</summary>
    public string Id { get; set; } = "";
}

/// <summary>One of several requirements is enough.</summary>
public sealed class OrRequirement : Requirement
{
    /// <summary>Without a list there is nothing to ask, and the requirement is met; an empty list is never met.</summary>
    public List<Requirement>? Requirements { get; set; }
}

/// <summary>The player owns the amount.</summary>
public sealed class ResourceRequirement : Requirement
{
    public long Amount { get; set; }
}

/// <summary>The player can still gain more of it.</summary>
public sealed class ResourceCapNotReachedRequirement : Requirement;

/// <summary>All flags of the first list are on, and none of the second.</summary>
public sealed class FeatureFlagRequirement(List<string> featureFlags, List<string> inverseFeatureFlags) : Requirement
{
    public List<string> FeatureFlags { get; } = featureFlags;
    public List<string> InverseFeatureFlags { get; } = inverseFeatureFlags;
}
