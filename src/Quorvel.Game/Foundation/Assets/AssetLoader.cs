using System.Collections;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Assets;

sealed class AssetLoader(ICoroutineService coroutines, Container container) : IAssetLoader, IDisposable
{
    readonly AssetInstanceCache cache = new(container);

    public Action<AssetLoadException>? ExceptionHandler { private get; set; }

    // ------------------------------------------------------------------ loading

    public IEnumerator LoadAsset<T>(object key) where T : class => LoadAsset<T>(key, key, label: null);

    IEnumerator LoadAsset<T>(object key, object address, string? label) where T : class
    {
        if (cache.IsCached(key)) yield break;
        AssetHandle handle = AssetSystem.Load<T>(address);
        yield return handle;
        // Another caller may have loaded the key meanwhile; the first entry stays.
        if (!Check(key, handle) || !cache.AddToCache(key, handle, label)) AssetSystem.Release(handle);
    }

    public IEnumerator LoadAssetsByLabel<T>(string label) where T : class
    {
        var locations = AssetSystem.Locate(label, typeof(T));
        yield return locations;
        if (Check(label, locations))
            yield return CoroutineHelper.RunInParallel(
                coroutines, [.. locations.Result!.Select(l => LoadAsset<T>(Path.GetFileNameWithoutExtension(l.PrimaryAddress), l.PrimaryAddress, label))]);
        AssetSystem.Release(locations);
    }

    public IEnumerator LoadAssetsByLabels<T>(IEnumerable<string> labels) where T : class
    {
        yield return CoroutineHelper.RunInParallel(coroutines, [.. labels.Select(LoadAssetsByLabel<T>)]);
    }

    public IEnumerator LoadAssetReference<T>(AssetRef reference) where T : class
    {
        // An AssetRef has one load, shared by all callers.
        var handle = reference.Handle;
        bool isNew = !handle.IsValid;
        if (isNew) handle = reference.Load<T>();
        yield return handle;
        Check(reference, handle);
        if (!cache.AddToCache(reference, handle) && isNew) AssetSystem.Release(handle);
    }

    public IEnumerator LoadScene(string key, SceneLoadMode mode)
    {
        AssetHandle handle = AssetSystem.LoadScene(key, mode);
        yield return handle;
        if (Check(key, handle)) cache.AddToCache(key, handle);
    }

    bool Check(object key, AssetHandle handle)
    {
        if (handle.Status != AssetStatus.Failed) return true;
        ExceptionHandler?.Invoke(new([key.ToString()!], null, handle.Error));
        return false;
    }

    // ------------------------------------------------------------------ using

    public bool IsAssetLoaded(object key) => cache.IsCached(key);

    public T GetAsset<T>(object key) where T : class
    {
        ThrowIfNotLoaded(key);
        return cache.GetAsset<T>(key);
    }

    public void ReleaseAsset(object key) => cache.ReleaseAsset(key);
    public SceneInstance GetSceneInstance(string key) => cache.GetSceneInstance(key);

    public T? GetAssetInstance<T>(object key, object? user = null) where T : class
    {
        ThrowIfNotLoaded(key);
        var instance = cache.GetAssetInstance(key, user);
        return instance as T ?? instance.Get<T>();
    }

    void ThrowIfNotLoaded(object key)
    {
        if (!cache.IsCached(key)) throw new NotInRuntimeCacheException($"asset with key: {key} is not loaded!");
    }

    public void ReleaseAssetInstance(SceneObject instance, object? user = null) => cache.ReleaseAssetInstance(instance, user);
    public void ReleaseAssetInstance(object key, object? user = null) => cache.ReleaseAllAssetInstancesForUser(key, user);
    public void ForceReleaseAllAssetInstances(object key) => cache.ReleaseAllAssetInstancesForUser(key, null);

    public object? GetAssetKeyFromLoadedObject(SceneObject instance) => cache.GetAssetKeyFromInstance(instance);
    public List<string> GetAssetKeysForLabel(string label) => cache.GetAllKeysForLabel(label);
    public void SetContextContainer(Container container) => cache.SetContextDiContainer(container);

    // ------------------------------------------------------------------ unloading

    public void ForceUnloadAsset(object key)
    {
        if (cache.IsCached(key)) AssetSystem.Release(cache.RemoveFromCache(key));
    }

    public void TryUnloadAsset(object key)
    {
        if (cache.GetInstanceCountForAllUsers(key) == 0) ForceUnloadAsset(key);
    }

    public AsyncOp? UnloadScene(string key)
    {
        var handle = cache.RemoveFromCache(key);
        if (handle.IsValid) return AssetSystem.UnloadScene(handle.As<SceneInstance>());
        CoreLogger.Warning(LoggerGame.Game_Asset, $"AssetLoader - Cannot unload invalid scene with key \"{key}\"");
        return null;
    }

    public void ForceUnloadAssetsByLabel(string label) => GetAssetKeysForLabel(label).ForEach(ForceUnloadAsset);
    public void TryUnloadAssetsByLabel(string label) => GetAssetKeysForLabel(label).ForEach(TryUnloadAsset);

    public void ForceUnloadAssetsByLabels(IEnumerable<string> labels)
    {
        foreach (string label in labels) ForceUnloadAssetsByLabel(label);
    }

    public void TryUnloadAssetsByLabels(IEnumerable<string> labels)
    {
        foreach (string label in labels) TryUnloadAssetsByLabel(label);
    }

    public void UnloadAllUnusedAssets() => cache.UnusedKeys.ToList().ForEach(TryUnloadAsset);

    /// <summary>Unloads everything: the next start loads its assets anew, and nothing else would free these.</summary>
    public void Dispose() => cache.Keys.ToList().ForEach(ForceUnloadAsset);
}

public sealed class AssetLoaderInstaller : Installer
{
    public override void InstallBindings(Binder b) => b.Bind<AssetLoader>().ToInterfaces();
}
