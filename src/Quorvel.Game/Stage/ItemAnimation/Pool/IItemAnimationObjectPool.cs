using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Instances that have done their work wait here for the next who wants one of the same asset.</summary>
public interface IItemAnimationObjectPool
{
    int PooledObjectCount { get; }

    /// <summary>Children of the object that holds all pooled ones. If there are more or fewer than are pooled, something leaks.</summary>
    int PooledRootsCount { get; }

    /// <summary>Given away and not yet back.</summary>
    int ActiveObjectCount { get; }
    List<SceneObject> ActiveObjects { get; }
    List<SceneObject> PooledObjects { get; }
    List<SceneObject> PooledRoots { get; }

    /// <summary>The game ends: nothing is given or taken any more.</summary>
    bool ShuttingDown { get; }

    /// <summary>An active instance, placed in its parent as in its template.</summary>
    /// <param name="asset">A template, a container on one, or the text that the load manager knows it by.</param>
    /// <param name="parent">null: the root of the scene.</param>
    /// <returns>null where there is no such instance, or its container is no <typeparamref name="T"/>.</returns>
    T? Get<T>(object asset, out SceneObject? sceneObject, Transform? parent = null) where T : AbstractItemAnimationContainer;

    /// <summary>As soon as there is one: at once from the pool.</summary>
    void GetAsynchronous<T>(object asset, Transform? parent, Action<SceneObject, T?>? onLoaded) where T : AbstractItemAnimationContainer;

    /// <summary>Gives an instance back. It can be taken again in the next frame.</summary>
    void Release(AbstractItemAnimationContainer instance, bool releaseImmediately);

    /// <summary>Disposes of the pooled instances: their asset is about to be unloaded.</summary>
    void UnhingeAndReleaseAllInstancesForAsset(object asset);

    /// <summary>Forgets an instance for good. It stays where it is in the world.</summary>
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
