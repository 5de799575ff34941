using Newtonsoft.Json;
using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Records;

namespace Quorvel.Flags;

/// <summary>The feature flags set by the server. Unknown flags are off.</summary>
public interface IFeatureFlagsDataProvider
{
    bool IsFeatureFlagActive(FeatureFlags flag);

    /// <summary>Case-insensitive.</summary>
    bool IsFeatureFlagActive(string name);

    IReadOnlyDictionary<string, bool> GetFeatureFlags();
}

/// <summary>Stores the flags on the device, so that they apply from the first frame of the next start.</summary>
sealed class FeatureFlagsModel : IFeatureFlagsDataProvider
{
    const string FeatureFlagsKey = "FeatureFlags";

    Dictionary<string, bool> featureFlags = [];

    public void Initialize()
    {
        try
        {
            featureFlags = PlayerPrefsHelper.GetDictionary<string, bool>(FeatureFlagsKey) ?? [];
        }
        catch (JsonException exception)
        {
            CoreLogger.Warning(LoggerGame.Game_Boot, $"The stored feature flags are damaged: {exception.Message}");
            featureFlags = [];
        }
    }

    public void UpdateFeatureFlags(IReadOnlyDictionary<string, bool> flags)
    {
        featureFlags = new(flags);
        PlayerPrefsHelper.SetDictionary(FeatureFlagsKey, featureFlags);
    }

    public IReadOnlyDictionary<string, bool> GetFeatureFlags() => featureFlags;
    public bool IsFeatureFlagActive(FeatureFlags flag) => IsFeatureFlagActive(flag.ToString());

    public bool IsFeatureFlagActive(string name) =>
        featureFlags.Any(flag => flag.Value && flag.Key.Equals(name, StringComparison.OrdinalIgnoreCase));
}
