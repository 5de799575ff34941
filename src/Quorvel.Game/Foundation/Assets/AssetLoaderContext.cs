using Quorvel.Engine;

namespace Quorvel.Assets;

/// <summary>Created eagerly by each scene; makes the scene's container inject the instances created from then on.</summary>
sealed class AssetLoaderContext
{
    public AssetLoaderContext(IAssetLoader assetLoader, Container container) => assetLoader.SetContextContainer(container);
}
