using Quorvel.Core;

namespace Quorvel.Data;

public enum LoggerRequirements
{
    Requirements_Unhandled = 0,
}

public interface IRequirementDataProvider
{
    bool Check(Requirement requirement);

    /// <summary>Returns the requirements that are not met, except those of the ignored classes.</summary>
    List<T> Check<T>(List<T>? requirements, List<Type>? ignoredTypes = null) where T : Requirement;
}

public sealed class RequirementDataProvider(Lazy<IReadOnlyList<IRequirementChecker>> checkers) : IRequirementDataProvider
{
    readonly HandlersByClass<IRequirementChecker> checkersByClass = new(checkers, checker => checker.CheckedRequirementType);

    public bool Check(Requirement requirement)
    {
        if (checkersByClass.Find(requirement.GetType()) is { } checker)
            return checker.Check(requirement);

        CoreLogger.Warning(LoggerRequirements.Requirements_Unhandled, $"Unhandled requirement: {requirement.GetType()}");
        return false;
    }

    public List<T> Check<T>(List<T>? requirements, List<Type>? ignoredTypes = null) where T : Requirement =>
        requirements?.FindAll(requirement => ignoredTypes?.Contains(requirement.GetType()) != true && !Check(requirement)) ?? [];
}
