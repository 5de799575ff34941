using Quorvel.Assets;

namespace Quorvel.ItemAnimation;

public static class AssetLoaderExtensions
{
    /// <summary>Gives back what the pool keeps of these assets, then unloads those that nobody uses any more.</summary>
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
