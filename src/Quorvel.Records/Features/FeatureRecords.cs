using Quorvel.Data;

namespace Quorvel.Records;

public sealed class UnlockFeatureMessage : NakamaMessage
{
    public UnlockableFeatureConstant Name;
}

public sealed class UnlockedFeatureDto : NakamaDto
{
    public UnlockableFeatureConstant Feature;
    public bool IsUnlocked;
}

public sealed class UnlockedFeaturesDto : NakamaDto
{
    public PlayerInfoDto? Player;
    public List<UnlockedFeatureDto> Features = [];
}
