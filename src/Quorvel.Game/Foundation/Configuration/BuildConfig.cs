using Quorvel.Engine;

namespace Quorvel.Configuration;

/// <summary>Which build this is, written by whoever builds it.</summary>
public sealed class BuildConfig : ConfigAsset
{
    [Authored] public string BuiltCommitHash { get; private set; } = "";
    [Authored] public string BuiltBranch { get; private set; } = "";
    [Authored] public string BuildNumber { get; private set; } = "";
    [Authored] public string BuildUser { get; private set; } = "";
    [Authored] public string BuildTime { get; private set; } = "";

    // Stays empty: whoever has the game has this file.
    [Authored] public string AuthToken { get; private set; } = "";
}

public static class BuildConfigConstants
{
    public const string ResourceName = "BuildConfig", AssetName = ResourceName + ".json", ResourcesPath = "Generated/" + ResourceName;
}
