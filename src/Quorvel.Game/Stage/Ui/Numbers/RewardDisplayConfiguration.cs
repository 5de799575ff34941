using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>The colour and icon for each kind of reward.</summary>
public sealed class RewardDisplayConfiguration : ConfigAsset
{
    [AuthoredType]
    public sealed class RewardIconConfiguration
    {
        [Authored] public string RewardTypeName { get; private set; } = "";
        [Authored] public Color BackgroundColor { get; private set; }
        [Authored] public Sprite? Icon { get; private set; }
    }

    [Authored] public List<RewardIconConfiguration> IconConfigs { get; private set; } = [];

    /// <returns>An empty configuration for kinds that are not listed.</returns>
    public RewardIconConfiguration GetIconConfig(string type) => IconConfigs.Find(config => config.RewardTypeName == type) ?? new();
}
