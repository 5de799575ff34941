using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Creates the instances that the pool doesn't have, and destroys them.</summary>
public interface ILoadManager
{
    /// <returns>The container on the root, or null if it has none of this type.</returns>
    T? Instantiate<T>(object asset, out SceneObject? sceneObject) where T : AbstractItemAnimationContainer;

    /// <param name="onLoaded">Called once there is an instance, possibly within this call.</param>
    void LoadAsynchronous<T>(object assetKey, Action<SceneObject?, T?>? onLoaded) where T : AbstractItemAnimationContainer;

    /// <summary>Callbacks of unfinished loads are never called after this.</summary>
    void CancelAllPendingLoadOperations();

    void ReleaseInstance(SceneObject sceneObject);
}
