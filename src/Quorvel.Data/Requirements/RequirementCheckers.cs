namespace Quorvel.Data;

/// <summary>Checks one class of requirements.</summary>
public interface IRequirementChecker
{
    Type CheckedRequirementType { get; }

    bool Check(Requirement requirement);
}

public abstract class RequirementChecker<T> : IRequirementChecker where T : Requirement
{
    public Type CheckedRequirementType => typeof(T);

    public bool Check(Requirement requirement) => Check((T)requirement);

    protected abstract bool Check(T requirement);
}

public sealed class OrRequirementChecker(IRequirementDataProvider requirements) : RequirementChecker<OrRequirement>
{
    protected override bool Check(OrRequirement requirement) => requirement.Requirements?.Exists(requirements.Check) ?? true;
}

public sealed class ResourceRequirementChecker(IResourcesDataProvider resources) : RequirementChecker<ResourceRequirement>
{
    protected override bool Check(ResourceRequirement requirement) => resources.GetResourceAmount(requirement.Id) >= requirement.Amount;
}

public sealed class ResourceCapNotReachedRequirementChecker(IResourcesDataProvider resources, ILimitDataProvider limits)
    : RequirementChecker<ResourceCapNotReachedRequirement>
{
    protected override bool Check(ResourceCapNotReachedRequirement requirement)
    {
        // A resource is full at its cap, but not at a limit that can be raised.
        var resource = resources.GetResource(requirement.Id);
        return (resource.Definition.GetTrait<CappingTrait>() is not { } capping || resource.Amount < capping.Max)
            && (resource.Definition.GetTrait<DynamicLimitTrait>() is not { } limited
                || limits.CheckLimit(limited.LimitDefinition.LimitType, resource.Amount));
    }
}
