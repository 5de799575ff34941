using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Keeps finished instances for reuse, by asset.</summary>
public interface IItemAnimationObjectPool
{
    int PooledObjectCount { get; }

    /// <summary>The number of children of the pool's root object. If it differs from <see cref="PooledObjectCount"/>, something leaks.</summary>
    int PooledRootsCount { get; }

    /// <summary>Instances handed out and not yet back in the pool.</summary>
    int ActiveObjectCount { get; }
    List<SceneObject> ActiveObjects { get; }
    List<SceneObject> PooledObjects { get; }
    List<SceneObject> PooledRoots { get; }

    /// <summary>The application is quitting: the pool neither hands out nor takes back instances.</summary>
    bool ShuttingDown { get; }

    /// <summary>Returns an active instance with the template's local transform.</summary>
    /// <param name="asset">A template, a container on one, or the load manager's key for one.</param>
    /// <param name="parent">null for the scene's root.</param>
    /// <returns>null if there is no such instance, or its container is not a <typeparamref name="T"/>.</returns>
    T? Get<T>(object asset, out SceneObject? sceneObject, Transform? parent = null) where T : AbstractItemAnimationContainer;

    /// <summary>Calls back once there is an instance, which is immediately if the pool has one.</summary>
    void GetAsynchronous<T>(object asset, Transform? parent, Action<SceneObject, T?>? onLoaded) where T : AbstractItemAnimationContainer;

    /// <summary>Returns an instance to the pool, which can hand it out again from the next frame on, or at once if <paramref name="releaseImmediately"/> is set.</summary>
    void Release(AbstractItemAnimationContainer instance, bool releaseImmediately);

    /// <summary>Destroys the asset's pooled instances. Call this before unloading the asset.</summary>
    void UnhingeAndReleaseAllInstancesForAsset(object asset);

    /// <summary>Removes an instance from the pool's control. It keeps its world position.</summary>
    void Unhinge(object asset, AbstractItemAnimationContainer container, Transform? newParent);

    void Clear(bool cancelPendingLoadOperations, bool destroyActiveAssets);
}

public static class ItemAnimationObjectPoolExtensions
{
    extension(IItemAnimationObjectPool pool)
    {
        public T? Get<T>(object asset, Transform? parent = null) where T : AbstractItemAnimationContainer =>
            pool.Get<T>(asset, out _, parent);

        public AbstractItemAnimationContainer? Get(object asset, Transform? parent = null) =>
            pool.Get<AbstractItemAnimationContainer>(asset, out _, parent);

        public AbstractItemAnimationContainer? Get(object asset, out SceneObject? sceneObject, Transform? parent = null) =>
            pool.Get<AbstractItemAnimationContainer>(asset, out sceneObject, parent);
    }
}
