using Quorvel.Data;

namespace Quorvel.Records;

public static class RequirementConverterService
{
    /// <summary>Returns the requirements that this game supports, in the same order.</summary>
    public static List<Requirement> ConvertRequirements(IEnumerable<PackedDto> records) =>
        [.. DataMapper.Unpack(records).Select(ConvertRequirement).OfType<Requirement>()];

    public static Requirement? ConvertRequirement(NakamaDto? record) => record switch
    {
        ResourceCapNotReachedRequirementDto cap => new ResourceCapNotReachedRequirement { Id = cap.Resource ?? "" },
        OrRequirementDto or => new OrRequirement { Requirements = ConvertRequirements(or.Requirements) },
        FeatureFlagRequirementDto flags => new FeatureFlagRequirement(flags.FeatureFlags, flags.InverseFeatureFlags),
        _ => null,
    };
}
