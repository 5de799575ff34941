using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Assets;

/// <summary>
/// The one gateway to packaged assets. Load by key (a text or an <see cref="AssetRef"/>) or by label, wait for the routine, then take the
/// asset or make copies of it. Each taking counts as a use; an asset leaves the memory only when somebody asks for it.
/// </summary>
public interface IAssetLoader
{
    /// <summary>Hears of every load that fails; without one they fail silently.</summary>
    Action<AssetLoadException>? ExceptionHandler { set; }

    IEnumerator LoadAsset<T>(object key) where T : class;

    /// <summary>All assets of a label, side by side. Their keys are their bare file names.</summary>
    IEnumerator LoadAssetsByLabel<T>(string label) where T : class;
    IEnumerator LoadAssetsByLabels<T>(IEnumerable<string> labels) where T : class;

    /// <summary>The reference itself is the key.</summary>
    IEnumerator LoadAssetReference<T>(AssetRef reference) where T : class;

    IEnumerator LoadScene(string key, SceneLoadMode mode);
    AsyncOp? UnloadScene(string key);

    bool IsAssetLoaded(object key);

    /// <summary>The asset itself; counts one use until <see cref="ReleaseAsset"/>.</summary>
    /// <exception cref="NotInRuntimeCacheException"/>
    T GetAsset<T>(object key) where T : class;
    void ReleaseAsset(object key);

    /// <exception cref="NotInRuntimeCacheException"/>
    SceneInstance GetSceneInstance(string key);

    /// <summary>A copy of a template with its services, or the <typeparamref name="T"/> on it.</summary>
    /// <param name="user">On whose behalf; those without belong together.</param>
    /// <exception cref="NotInRuntimeCacheException"/>
    T? GetAssetInstance<T>(object key, object? user = null) where T : class;
    void ReleaseAssetInstance(SceneObject instance, object? user = null);

    /// <summary>All copies that this user has of the asset.</summary>
    void ReleaseAssetInstance(object key, object? user = null);
    void ForceReleaseAllAssetInstances(object key);

    /// <summary>Also answers for copies that have been released.</summary>
    object? GetAssetKeyFromLoadedObject(SceneObject instance);
    List<string> GetAssetKeysForLabel(string label);

    /// <summary>Unloads it with all copies, whoever uses them.</summary>
    void ForceUnloadAsset(object key);

    /// <summary>Unloads it unless somebody uses it.</summary>
    void TryUnloadAsset(object key);
    void ForceUnloadAssetsByLabel(string label);
    void TryUnloadAssetsByLabel(string label);
    void ForceUnloadAssetsByLabels(IEnumerable<string> labels);
    void TryUnloadAssetsByLabels(IEnumerable<string> labels);
    void UnloadAllUnusedAssets();

    /// <summary>From now on copies receive their services from this container.</summary>
    void SetContextContainer(Container container);
}
