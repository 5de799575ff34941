using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Clones templates passed directly or by resource path. For scenes without the game's services.</summary>
sealed class LoadManager : ILoadManager
{
    public delegate void OnLoadedDelegate(SceneObject? sceneObject, AbstractItemAnimationContainer? container);

    /// <summary>Called for every instance that is created or taken from the pool.</summary>
    public static OnLoadedDelegate? OptionalOnLoadedFn { get; set; }

    /// <summary>Replaces asynchronous loading. Must invoke the callback when done.</summary>
    public static Action<object, OnLoadedDelegate>? OptionalAsynchronousLoadFn { get; set; }
    public static Action? OptionalCancelAllPendingLoadOperationsFn { get; set; }

    public T? Instantiate<T>(object asset, out SceneObject? sceneObject) where T : AbstractItemAnimationContainer
    {
        var template = asset switch
        {
            SceneObject o => o,
            Component c => c.Owner,
            string path => Packaged.Load<SceneObject>(path) ?? throw new FileNotFoundException($"There is no packaged template '{path}'."),
            _ => null
        };
        sceneObject = template?.Clone();
        var container = sceneObject?.Get<T>();
        OptionalOnLoadedFn?.Invoke(sceneObject, container);
        return container;
    }

    public void LoadAsynchronous<T>(object assetKey, Action<SceneObject?, T?>? onLoaded) where T : AbstractItemAnimationContainer
    {
        if (OptionalAsynchronousLoadFn == null)
        {
            var container = Instantiate<T>(assetKey, out var made);
            onLoaded?.Invoke(made, container);
        }
        else OptionalAsynchronousLoadFn(assetKey, (sceneObject, container) =>
        {
            OptionalOnLoadedFn?.Invoke(sceneObject, container);
            onLoaded?.Invoke(sceneObject, container as T);
        });
    }

    public void CancelAllPendingLoadOperations()
    {
        if (OptionalCancelAllPendingLoadOperationsFn != null) OptionalCancelAllPendingLoadOperationsFn();
        else if (OptionalAsynchronousLoadFn != null)
            ItemAnimationServices.Logger.LogError(
                "OptionalAsynchronousLoadFn is set, but OptionalCancelAllPendingLoadOperationsFn is not. Please implement a function to "
                + "cancel the load operations and assign it to OptionalCancelAllPendingLoadOperationsFn.");
    }

    public void ReleaseInstance(SceneObject sceneObject) => EngineObject.Destroy(sceneObject);

    [OnEngineStart]
    internal static void Reset() =>
        (OptionalOnLoadedFn, OptionalAsynchronousLoadFn, OptionalCancelAllPendingLoadOperationsFn) = (null, null, null);
}
