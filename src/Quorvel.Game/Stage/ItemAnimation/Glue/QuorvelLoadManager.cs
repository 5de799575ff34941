using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Creates instances through the game's asset loader, which injects their dependencies.</summary>
sealed class QuorvelLoadManager(IAssetLoader assetLoader, ICoroutineService coroutineService) : ILoadManager, IInitializable
{
    readonly List<Routine> pendingCoroutines = [];

    /// <summary>Also clears the pool, which may contain instances of the previous game.</summary>
    public void Initialize()
    {
        ItemAnimationServices.LoadManager = this;
        ItemAnimationObjectPool.Instance.Clear(cancelPendingLoadOperations: true, destroyActiveAssets: true);
    }

    /// <exception cref="NotInRuntimeCacheException">The template is not loaded.</exception>
    public T? Instantiate<T>(object asset, out SceneObject? sceneObject) where T : AbstractItemAnimationContainer
    {
        sceneObject = assetLoader.GetAssetInstance<SceneObject>(asset);
        return sceneObject?.Get<T>();
    }

    public void LoadAsynchronous<T>(object assetKey, Action<SceneObject?, T?>? onLoaded) where T : AbstractItemAnimationContainer
    {
        pendingCoroutines.RemoveAll(static routine => !routine.IsRunning);
        pendingCoroutines.Add(coroutineService.StartCoroutine(Load(assetKey, onLoaded)));
    }

    IEnumerator Load<T>(object assetKey, Action<SceneObject?, T?>? onLoaded) where T : AbstractItemAnimationContainer
    {
        yield return assetLoader.LoadAsset<SceneObject>(assetKey);
        var container = Instantiate<T>(assetKey, out var sceneObject);
        sceneObject?.SetActive(true);
        onLoaded?.Invoke(sceneObject, container);
    }

    public void CancelAllPendingLoadOperations()
    {
        foreach (var routine in pendingCoroutines) coroutineService.StopCoroutine(routine);
        pendingCoroutines.Clear();
    }

    public void ReleaseInstance(SceneObject sceneObject) => assetLoader.ReleaseAssetInstance(sceneObject);
}
