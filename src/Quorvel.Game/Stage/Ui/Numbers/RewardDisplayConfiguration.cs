using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Colour and picture for each kind of reward, for screens that tell kinds apart at a glance.</summary>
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

    /// <returns>An empty one for a kind that stands nowhere.</returns>
    public RewardIconConfiguration GetIconConfig(string type) => IconConfigs.Find(config => config.RewardTypeName == type) ?? new();
}
