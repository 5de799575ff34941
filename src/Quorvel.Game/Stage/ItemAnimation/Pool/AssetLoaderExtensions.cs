using Quorvel.Assets;

namespace Quorvel.ItemAnimation;

public static class AssetLoaderExtensions
{
    /// <summary>Releases the pooled instances of all assets with these labels, then unloads those assets that are no longer in use.</summary>
    public static void UnpoolAndTryToUnload(this IAssetLoader assetLoader, IEnumerable<string> labels)
    {
        foreach (var label in labels)
            assetLoader.UnpoolAndTryToUnload(label);
    }

    /// <inheritdoc cref="UnpoolAndTryToUnload(IAssetLoader, IEnumerable{string})"/>
    public static void UnpoolAndTryToUnload(this IAssetLoader assetLoader, string? label)
    {
        if (label is null)
            return;

        foreach (var key in assetLoader.GetAssetKeysForLabel(label))
            ItemAnimationObjectPool.Instance.UnhingeAndReleaseAllInstancesForAsset(key);
        assetLoader.TryUnloadAssetsByLabel(label);
    }
}
