using Quorvel.Engine;

namespace Quorvel.Configuration;

/// <summary>Maps asset bundles to a store's asset packs. Empty on desktops.</summary>
public sealed class AssetPackBundleMapping : ConfigAsset
{
    public const string ConfigAssetName = "AssetPackBundleMapping", ConfigResourcesPath = "Generated/" + ConfigAssetName;

    static Dictionary<string, string>? cachedMapping;

    [Authored] public AssetPackBundleMappingData[] Mapping { get; private set; } = [];

    public static AssetPackBundleMapping? Load() => Packaged.Load<AssetPackBundleMapping>(ConfigResourcesPath);

    /// <summary>Empty for a bundle outside all packs.</summary>
    public static string GetAssetPackNameForBundlePath(string bundlePath) =>
        (cachedMapping ??= CreateMapping()).GetValueOrDefault(bundlePath, "");

    static Dictionary<string, string> CreateMapping()
    {
        Dictionary<string, string> mapping = [];
        foreach (var pack in Load()?.Mapping ?? [])
        {
            foreach (string path in pack.AssetBundlePaths)
                mapping[path] = pack.AssetPackName;
        }
        return mapping;
    }

    [OnEngineStart]
    internal static void Forget() => cachedMapping = null;
}

[AuthoredType]
public sealed class AssetPackBundleMappingData
{
    [Authored] public string AssetPackName { get; private set; } = "";
    [Authored] public string[] AssetBundlePaths { get; private set; } = [];
}
