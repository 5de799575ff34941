using Quorvel.Data;

namespace Quorvel.Records;

public static class UnlockableFeatureConverterService
{
    /// <summary>Every feature listed in the record counts as unlocked, whatever its entry says.</summary>
    public static List<UnlockableFeatureConstant> Convert(UnlockedFeaturesDto record) => record.Features.ConvertAll(entry => entry.Feature);
}
