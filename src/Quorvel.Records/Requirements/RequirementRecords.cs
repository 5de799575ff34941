using Quorvel.Data;

namespace Quorvel.Records;

public sealed class OrRequirementDto : NakamaDto
{
    public List<PackedDto> Requirements = [];
}

public sealed class FeatureFlagRequirementDto : NakamaDto
{
    public List<string> FeatureFlags = [];
    public List<string> InverseFeatureFlags = [];
}

public sealed class ResourceCapNotReachedRequirementDto : NakamaDto
{
    public string? Resource;
}

public sealed class GoodRequirementDto : NakamaDto
{
    public string? Id;
}

public sealed class AgeRequirementDto : NakamaDto
{
    public string? Id;
    public string? MaxAgeDefinition;
    public string? MinAgeDefinition;
}
