using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Makes the instances that the pool does not have, and disposes of them.</summary>
public interface ILoadManager
{
    /// <returns>The container on the root; null where it has none of that class.</returns>
    T? Instantiate<T>(object asset, out SceneObject? sceneObject) where T : AbstractItemAnimationContainer;

    /// <param name="onLoaded">Now or later, as soon as there is an instance.</param>
    void LoadAsynchronous<T>(object assetKey, Action<SceneObject?, T?>? onLoaded) where T : AbstractItemAnimationContainer;

    /// <summary>The callbacks of loads that have not ended are never called.</summary>
    void CancelAllPendingLoadOperations();

    void ReleaseInstance(SceneObject sceneObject);
}
