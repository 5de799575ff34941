using System.Runtime.CompilerServices;
using Quorvel.Engine;

namespace Quorvel.Assets;

/// <summary>The loaded assets by key, with their use counts and instances. Never unloads anything by itself.</summary>
sealed class AssetInstanceCache(Container container)
{
    readonly Dictionary<object, CachedAsset> loadedAssets = [];

    /// <summary>Maps instances to their assets, for as long as something references the instance.</summary>
    readonly ConditionalWeakTable<SceneObject, CachedAsset> registeredInstances = [];
    Container? contextContainer;

    /// <summary>The scene's container, or the main scene's while there is none.</summary>
    Container Maker => contextContainer is { IsDisposed: false } context ? context : container;

    public IEnumerable<object> Keys => loadedAssets.Keys;

    /// <summary>Loaded scenes always count as used, even with no references.</summary>
    public IEnumerable<object> UnusedKeys =>
        loadedAssets.Values.Where(static a => a is { AssetReferences: 0, Asset: not SceneInstance }).Select(static a => a.AssetKey);

    /// <summary>Called when a new scene starts. Drops instances that were destroyed with an old scene without being released, so that they can be garbage-collected.</summary>
    public void SetContextDiContainer(Container context)
    {
        contextContainer = context;
        foreach (var asset in loadedAssets.Values) asset.ForgetDestroyedInstances();
    }

    public bool IsCached(object key) => loadedAssets.ContainsKey(key);

    /// <returns>False if the key is already cached; the existing entry stays.</returns>
    public bool AddToCache(object key, AssetHandle handle, string? label = null) => loadedAssets.TryAdd(key, new(key, handle, label));

    public List<string> GetAllKeysForLabel(string label) =>
        [.. loadedAssets.Values.Where(a => a.Label == label).Select(static a => (string)a.AssetKey)];

    public int GetInstanceCountForAllUsers(object key) => loadedAssets.GetValueOrDefault(key)?.AssetReferences ?? 0;

    public T GetAsset<T>(object key) where T : class
    {
        var asset = Find(key, "Given asset with key: {0} is not loaded");
        if (asset.Asset is not T found)
            throw new NotInRuntimeCacheException(
                $"Given asset with key: {key} is not of type {typeof(T).FullName}, but of type {asset.Asset?.GetType().FullName ?? "null"}");
        asset.AssetReferences++;
        return found;
    }

    public SceneInstance GetSceneInstance(string key)
    {
        var scene = Find(key, "Given scene with path: {0} is not loaded");
        scene.AssetReferences++;
        return (SceneInstance)scene.Asset!;
    }

    public void ReleaseAsset(object key)
    {
        if (loadedAssets.TryGetValue(key, out var asset)) asset.ReleaseUse();
    }

    public SceneObject GetAssetInstance(object key, object? user)
    {
        var asset = Find(key, "Asset with key: {0} is not loaded!");
        if (asset.Asset is not SceneObject template) throw new NotSupportedException($"Only templates can be copied, but '{key}' is not a template.");
        var instance = Maker.Instantiate(template);
        asset.RegisterInstance(user ?? this, instance);
        registeredInstances.Add(instance, asset);
        return instance;
    }

    public void ReleaseAssetInstance(SceneObject instance, object? user)
    {
        if (registeredInstances.TryGetValue(instance, out var asset)) asset.ReleaseInstance(user ?? this, instance);
    }

    public void ReleaseAllAssetInstancesForUser(object key, object? user)
    {
        if (loadedAssets.TryGetValue(key, out var asset)) asset.ReleaseAllInstancesOf(user ?? this);
    }

    public object? GetAssetKeyFromInstance(SceneObject instance) =>
        registeredInstances.TryGetValue(instance, out var asset) ? asset.AssetKey : null;

    /// <summary>Removes an asset and destroys all its instances.</summary>
    /// <returns>The handle for the caller to release.</returns>
    public AssetHandle RemoveFromCache(object key)
    {
        if (!loadedAssets.Remove(key, out var asset)) return default;
        asset.ReleaseAllInstances();
        return asset.Handle;
    }

    CachedAsset Find(object key, string complaint) =>
        loadedAssets.GetValueOrDefault(key) ?? throw new NotInRuntimeCacheException(complaint.Replace("{0}", key.ToString()));

    sealed class CachedAsset(object key, AssetHandle handle, string? label)
    {
        readonly Dictionary<object, List<SceneObject>> instancesByUser = [];

        public object AssetKey => key;
        public AssetHandle Handle => handle;
        public string? Label => label;

        /// <summary>null when the load failed.</summary>
        public object? Asset { get; } = handle.Result;

        /// <summary>Counts the instances plus the uses of the asset itself.</summary>
        public int AssetReferences { get; set; }

        public void ReleaseUse() => AssetReferences = Math.Max(0, AssetReferences - 1);

        public void RegisterInstance(object user, SceneObject instance)
        {
            if (!instancesByUser.TryGetValue(user, out var instances)) instancesByUser[user] = instances = [];
            instances.Add(instance);
            AssetReferences++;
        }

        public void ReleaseInstance(object user, SceneObject instance)
        {
            // Releasing an instance twice must not release another one's use.
            if (!instancesByUser.TryGetValue(user, out var instances) || !instances.Remove(instance)) return;
            ReleaseUse();
            EngineObject.Destroy(instance);
        }

        public void ForgetDestroyedInstances()
        {
            foreach (var (user, instances) in instancesByUser)
            {
                for (int gone = instances.RemoveAll(static i => !i.IsAlive()); gone > 0; gone--) ReleaseUse();
                if (instances.Count == 0) instancesByUser.Remove(user);
            }
        }

        public void ReleaseAllInstancesOf(object user)
        {
            if (!instancesByUser.TryGetValue(user, out var instances)) return;
            while (instances.Count > 0) ReleaseInstance(user, instances[^1]);
        }

        public void ReleaseAllInstances()
        {
            foreach (var user in instancesByUser.Keys) ReleaseAllInstancesOf(user);
        }
    }
}
