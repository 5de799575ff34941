using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Assets;

/// <summary>
/// The gateway to packaged assets. Load by key (a string or an <see cref="AssetRef"/>) or by label, wait for the routine, then get the asset or an
/// instance of it. Both count as a use until released. Assets are only unloaded on request.
/// </summary>
public interface IAssetLoader
{
    /// <summary>Called for every failed load. Without a handler, failures are silent.</summary>
    Action<AssetLoadException>? ExceptionHandler { set; }

    IEnumerator LoadAsset<T>(object key) where T : class;

    /// <summary>Loads all assets with a label in parallel. Their keys are their file names without path and extension.</summary>
    IEnumerator LoadAssetsByLabel<T>(string label) where T : class;
    IEnumerator LoadAssetsByLabels<T>(IEnumerable<string> labels) where T : class;

    /// <summary>Loads an asset with the reference itself as its key.</summary>
    IEnumerator LoadAssetReference<T>(AssetRef reference) where T : class;

    IEnumerator LoadScene(string key, SceneLoadMode mode);
    AsyncOp? UnloadScene(string key);

    bool IsAssetLoaded(object key);

    /// <summary>Returns the asset itself, and counts as a use until <see cref="ReleaseAsset"/>.</summary>
    /// <exception cref="NotInRuntimeCacheException"/>
    T GetAsset<T>(object key) where T : class;
    void ReleaseAsset(object key);

    /// <exception cref="NotInRuntimeCacheException"/>
    SceneInstance GetSceneInstance(string key);

    /// <summary>Instantiates a template, with its dependencies injected, and returns the instance or the <typeparamref name="T"/> on it.</summary>
    /// <param name="user">The owner, for releasing all its instances at once. Instances without one share a common owner.</param>
    /// <exception cref="NotInRuntimeCacheException"/>
    T? GetAssetInstance<T>(object key, object? user = null) where T : class;
    void ReleaseAssetInstance(SceneObject instance, object? user = null);

    /// <summary>Destroys all instances of the asset that belong to this user.</summary>
    void ReleaseAssetInstance(object key, object? user = null);
    void ForceReleaseAllAssetInstances(object key);

    /// <summary>Works for released instances too.</summary>
    object? GetAssetKeyFromLoadedObject(SceneObject instance);
    List<string> GetAssetKeysForLabel(string label);

    /// <summary>Unloads the asset and destroys all its instances, even if they are in use.</summary>
    void ForceUnloadAsset(object key);

    /// <summary>Unloads the asset unless it is in use.</summary>
    void TryUnloadAsset(object key);
    void ForceUnloadAssetsByLabel(string label);
    void TryUnloadAssetsByLabel(string label);
    void ForceUnloadAssetsByLabels(IEnumerable<string> labels);
    void TryUnloadAssetsByLabels(IEnumerable<string> labels);
    void UnloadAllUnusedAssets();

    /// <summary>Instances created from now on are injected from this container.</summary>
    void SetContextContainer(Container container);
}
