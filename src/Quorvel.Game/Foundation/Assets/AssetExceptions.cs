namespace Quorvel.Assets;

/// <summary>An asset, label or scene could not be loaded.</summary>
public sealed class AssetLoadException(IReadOnlyList<string> requested, IReadOnlyList<string>? loaded, Exception? cause)
    : Exception("Asset load operation failed.", cause)
{
    public IReadOnlyList<string> RequestedAssets => requested;
    public int RequestedCount => requested.Count;
    public IReadOnlyList<string>? LoadedAssets => loaded;
    public int LoadedCount => loaded?.Count ?? 0;
    public Exception? OperationException => InnerException;
}

/// <summary>An asset was requested before it was loaded, or as the wrong type.</summary>
public sealed class NotInRuntimeCacheException(string message) : Exception(message);
