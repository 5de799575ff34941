using Quorvel.Engine;

namespace Quorvel.Assets;

/// <summary>Bound by a scene and made at its start: from then on copies of templates get the services of that scene.</summary>
sealed class AssetLoaderContext
{
    public AssetLoaderContext(IAssetLoader assetLoader, Container container) => assetLoader.SetContextContainer(container);
}
