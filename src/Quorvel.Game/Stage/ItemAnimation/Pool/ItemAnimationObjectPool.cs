using System.Collections;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <inheritdoc cref="IItemAnimationObjectPool"/>
public sealed class ItemAnimationObjectPool : IItemAnimationObjectPool
{
    readonly Dictionary<AbstractItemAnimationContainer, object> activeAssetByInstance = [];
    readonly Dictionary<object, Stack<AbstractItemAnimationContainer>> pooledInstancesByAsset = [];
    readonly Dictionary<object, Transformation> transformationByAsset = [];

    /// <summary>Released instances with the frame of their release. They are pooled one frame later, because the releasing code may still use them.</summary>
    readonly List<(AbstractItemAnimationContainer Instance, int Frame)> instancesAboutToBePooled = [];
    readonly List<AbstractItemAnimationContainer> due = [];
    PoolCoroutineRunner? runner;

    ItemAnimationObjectPool() => App.Quitting += () => ShuttingDown = true;

    public static ItemAnimationObjectPool Instance { get => field ??= new(); private set; }

    [OnEngineStart]
    internal static void Reset() => Instance = null!;

    public int PooledObjectCount { get; private set; }
    public int PooledRootsCount => runner.Alive()?.Transform.ChildCount ?? 0;
    public int ActiveObjectCount => activeAssetByInstance.Count;
    public bool ShuttingDown { get; private set; }

    public List<SceneObject> ActiveObjects => [.. activeAssetByInstance.Keys.Select(c => c.Owner)];
    public List<SceneObject> PooledObjects => [.. pooledInstancesByAsset.Values.SelectMany(s => s).Where(c => c.IsAlive()).Select(c => c.Owner)];

    public List<SceneObject> PooledRoots
    {
        get
        {
            List<SceneObject> roots = [];
            if (runner.IsAlive())
                foreach (var t in runner!.Transform.Children) roots.Add(t.Owner);
            return roots;
        }
    }

    static bool IsModeActive => ItemAnimationConfig.Instance.PoolMode == PoolMode.Active;

    // ------------------------------------------------------------------ taking

    public T? Get<T>(object asset, out SceneObject? sceneObject, Transform? parent = null) where T : AbstractItemAnimationContainer
    {
        sceneObject = null;
        if (ShuttingDown) return null;
        using var measured = ItemAnimationProfiler.PoolGet_Auto;
        if (TryGetFromPool(asset, parent, out var pooled))
        {
            sceneObject = pooled.Owner;
            return pooled as T;
        }

        var made = ItemAnimationServices.LoadManager.Instantiate<T>(asset, out sceneObject);
        if (sceneObject == null)
        {
            ItemAnimationServices.Logger.LogWarning("Game Object is null!", sceneObject);
            return null;
        }
        sceneObject.SetActive(true);
        StoreTransformationIfNecessary(asset, sceneObject.Transform);
        if (parent != null) ItemAnimationUtils.SetParentTransform(sceneObject.Transform, parent, made, worldPositionStays: false);
        Track(asset, made, sceneObject);
        return made;
    }

    public void GetAsynchronous<T>(object asset, Transform? parent, Action<SceneObject, T?>? onLoaded) where T : AbstractItemAnimationContainer
    {
        if (ShuttingDown) return;
        using var measured = ItemAnimationProfiler.PoolGet_Auto;
        if (TryGetFromPool(asset, parent, out var pooled)) onLoaded?.Invoke(pooled.Owner, pooled as T);
        else ItemAnimationServices.LoadManager.LoadAsynchronous<T>(asset, (sceneObject, made) => TakeLoaded(asset, parent, sceneObject, made, onLoaded));
    }

    void TakeLoaded<T>(object asset, Transform? parent, SceneObject? sceneObject, T? made, Action<SceneObject, T?>? onLoaded)
        where T : AbstractItemAnimationContainer
    {
        using var measured = ItemAnimationProfiler.PoolGet_Auto;
        if (sceneObject == null)
        {
            ItemAnimationServices.Logger.LogWarning("Game Object is null!", sceneObject);
            return;
        }
        StoreTransformationIfNecessary(asset, sceneObject.Transform);
        // The requester was deactivated or destroyed meanwhile.
        if (parent is { Owner.ActiveInHierarchy: false })
        {
            ItemAnimationServices.LoadManager.ReleaseInstance(sceneObject);
            return;
        }
        sceneObject.SetActive(true);
        if (parent != null) sceneObject.Transform.SetParent(parent, keepWorldPlacement: false);
        Track(asset, made, sceneObject);
        onLoaded?.Invoke(sceneObject, made);
    }

    void Track(object asset, AbstractItemAnimationContainer? made, SceneObject sceneObject)
    {
        if (made != null) activeAssetByInstance[made] = asset;
        else ItemAnimationServices.Logger.LogWarning("result is null!", sceneObject);
        transformationByAsset[asset].ApplyTo(sceneObject.Transform);
    }

    bool TryGetFromPool(object asset, Transform? parent, out AbstractItemAnimationContainer instance)
    {
        instance = null!;
        if (!pooledInstancesByAsset.TryGetValue(asset, out var stack) || !stack.TryPop(out instance!)) return false;
        PooledObjectCount--;
        (instance.IsPooled, instance.SpawnedBy) = (false, null);
        var place = instance.Owner.Transform;
        ItemAnimationUtils.SetParentTransform(place, parent, instance, worldPositionStays: false);
        transformationByAsset[asset].ApplyTo(place);
        if (IsModeActive) instance.Active = true;
        else instance.Owner.SetActive(true);
        activeAssetByInstance[instance] = asset;
        LoadManager.OptionalOnLoadedFn?.Invoke(instance.Owner, instance);
        return true;
    }

    /// <summary>Remembers the transform of the asset's first instance, to restore it at every reuse.</summary>
    void StoreTransformationIfNecessary(object asset, Transform fresh) => transformationByAsset.TryAdd(asset, Transformation.Of(fresh));

    // ------------------------------------------------------------------ returning

    public void Release(AbstractItemAnimationContainer instance, bool releaseImmediately)
    {
        if (ShuttingDown || instance.IsPooled) return;
        using var measured = ItemAnimationProfiler.PoolRelease_Auto;
        instance.IsPooled = true;
        if (!activeAssetByInstance.ContainsKey(instance))
        {
            Diagnostics.Warning(
                $"Attempt to release object from pool, but it is no pool object: '{instance.Name}'. Destroying instead.", instance.Owner);
            EngineObject.Destroy(instance.Owner);
            return;
        }
        if (!runner.IsAlive()) CreatePoolObject();
        if (IsModeActive) instance.Active = false;
        else instance.Owner.SetActive(false);
        if (releaseImmediately) ForceReleaseNow(instance);
        else instancesAboutToBePooled.Add((instance, Time.Frame));
    }

    void ForceReleaseNow(AbstractItemAnimationContainer container)
    {
        // It may have been destroyed meanwhile, for example with its scene.
        if (!container.IsAlive()) return;
        using var measured = ItemAnimationProfiler.PoolRelease_Auto;
        if (!activeAssetByInstance.TryGetValue(container, out object? asset))
        {
            WarnOfSecondRelease(container, container);
            return;
        }
        if (IsModeActive) ForceReleaseChildren(container);
        activeAssetByInstance.Remove(container);
        if (!pooledInstancesByAsset.TryGetValue(asset, out var stack)) pooledInstancesByAsset[asset] = stack = [];
        stack.Push(container);
        PooledObjectCount++;
        ItemAnimationUtils.SetParentTransform(container.Owner.Transform, runner!.Transform, container, worldPositionStays: false);
    }

    void ForceReleaseChildren(AbstractItemAnimationContainer container)
    {
        for (int i = container.Children.Count - 1; i >= 0; i--)
        {
            var child = container.Children[i];
            if (child.ActionOnFinish != ActionOnFinish.Pool) continue;
            if (activeAssetByInstance.ContainsKey(child)) Release(child, releaseImmediately: true);
            else if (child.IsAlive()) WarnOfSecondRelease(child, container);
        }
    }

    static void WarnOfSecondRelease(AbstractItemAnimationContainer released, AbstractItemAnimationContainer about) =>
        ItemAnimationServices.Logger.LogWarning(
            $"Try to remove a no-longer active object from pool. Please check if you release the object {released.Name} more then once", about);

    /// <summary>One routine for all instances, so that releasing many projectiles doesn't allocate.</summary>
    IEnumerator ReleaseDelayed()
    {
        while (true)
        {
            yield return null;
            int now = Time.Frame;
            due.Clear();
            foreach (var (instance, frame) in instancesAboutToBePooled)
                if (frame < now) due.Add(instance);
            instancesAboutToBePooled.RemoveRange(0, due.Count);
            foreach (var instance in due) ForceReleaseNow(instance);
        }
    }

    void CreatePoolObject()
    {
        var config = ItemAnimationConfig.Instance;
        var root = new SceneObject("ItemAnimationPool");
        root.Transform.Position = config.PoolPosition;
        runner = root.Add<PoolCoroutineRunner>();
        runner.StartRoutine(ReleaseDelayed());
        if (config.PoolDontDestroyOnLoad) root.KeepAcrossScenes();
        else
            runner.OnDestroyCallback = () =>
            {
                Clear(cancelPendingLoadOperations: true, destroyActiveAssets: true);
                // The reference would keep everything in the destroyed scene in memory.
                runner = null;
            };
    }

    // ------------------------------------------------------------------ removing

    public void Unhinge(object asset, AbstractItemAnimationContainer container, Transform? newParent)
    {
        if (ShuttingDown) return;
        activeAssetByInstance.Remove(container);
        if (pooledInstancesByAsset.Remove(asset, out var stack))
        {
            // This reverses the stack's order, which doesn't matter.
            var others = new Stack<AbstractItemAnimationContainer>(stack.Where(c => c != container));
            PooledObjectCount -= stack.Count - others.Count;
            if (others.Count > 0) pooledInstancesByAsset[asset] = others;
        }
        container.Owner.Transform.SetParent(newParent, keepWorldPlacement: true);
    }

    public void UnhingeAndReleaseAllInstancesForAsset(object asset)
    {
        if (ShuttingDown || !pooledInstancesByAsset.TryGetValue(asset, out var stack)) return;
        foreach (var container in stack.ToArray())
        {
            Unhinge(asset, container, null);
            ItemAnimationServices.LoadManager.ReleaseInstance(container.Owner);
        }
    }

    public void Clear(bool cancelPendingLoadOperations, bool destroyActiveAssets)
    {
        if (ShuttingDown) return;
        foreach (var stack in pooledInstancesByAsset.Values)
            foreach (var container in stack) Dispose(container);
        pooledInstancesByAsset.Clear();
        foreach (var (container, _) in instancesAboutToBePooled)
        {
            activeAssetByInstance.Remove(container);
            Dispose(container);
        }
        instancesAboutToBePooled.Clear();
        PooledObjectCount = 0;
        if (cancelPendingLoadOperations) ItemAnimationServices.LoadManager.CancelAllPendingLoadOperations();
        if (!destroyActiveAssets) return;
        AbstractItemAnimationContainer[] active = [.. activeAssetByInstance.Keys];
        activeAssetByInstance.Clear();
        foreach (var container in active) container.DestroySilent();
    }

    /// <summary>Called when an instance is destroyed instead of released.</summary>
    internal void Forget(AbstractItemAnimationContainer container) => activeAssetByInstance.Remove(container);

    static void Dispose(AbstractItemAnimationContainer container)
    {
        if (!container.IsAlive()) return;
        container.Parent.Alive()?.Children.Remove(container);
        ItemAnimationServices.LoadManager.ReleaseInstance(container.Owner);
    }
}

/// <summary>Runs the pool's routine on the root object of the pooled instances, and reports when that object is destroyed.</summary>
sealed class PoolCoroutineRunner : Component
{
    internal Action? OnDestroyCallback { get; set; }

    protected override void OnAppQuit() => Destroy(Owner);
    protected override void OnDestroyed() => OnDestroyCallback?.Invoke();
}
