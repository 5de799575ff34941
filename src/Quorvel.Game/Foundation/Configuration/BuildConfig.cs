using Quorvel.Engine;

namespace Quorvel.Configuration;

/// <summary>Identifies the build; written by the build machine.</summary>
public sealed class BuildConfig : ConfigAsset
{
    [Authored] public string BuiltCommitHash { get; private set; } = "";
    [Authored] public string BuiltBranch { get; private set; } = "";
    [Authored] public string BuildNumber { get; private set; } = "";
    [Authored] public string BuildUser { get; private set; } = "";
    [Authored] public string BuildTime { get; private set; } = "";

    // Stays empty: this file ships with the game, so anyone could read it.
    [Authored] public string AuthToken { get; private set; } = "";
}

public static class BuildConfigConstants
{
    public const string ResourceName = "BuildConfig", AssetName = ResourceName + ".json", ResourcesPath = "Generated/" + ResourceName;
}
