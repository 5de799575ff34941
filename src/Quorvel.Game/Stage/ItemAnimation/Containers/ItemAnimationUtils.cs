using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Selects a parent, relative to the step's own transform or to its target.</summary>
public enum ParentSettings
{
    This = 0,
    Explicit = 1,
    Parent = 2, Ancestor2 = 3, Ancestor3 = 4, Ancestor4 = 5, Ancestor5 = 6,
    Target = 7,
    TargetParent = 8, TargetAncestor2 = 9, TargetAncestor3 = 10, TargetAncestor4 = 11, TargetAncestor5 = 12,
}

public static class ItemAnimationUtils
{
    // ------------------------------------------------------------------ parents

    /// <returns>null if there are too few ancestors, or no such target.</returns>
    public static Transform? GetParentTransform(Transform transform, ParentSettings settings, Transform? explicitParent, TargetId targetId) =>
        settings switch
        {
            ParentSettings.This => transform,
            ParentSettings.Explicit => explicitParent,
            < ParentSettings.Target => GetAncestor(transform, settings - ParentSettings.Parent + 1),
            _ => GetAncestor(TargetManager.FindTarget(targetId)?.Transform, settings - ParentSettings.Target)
        };

    static Transform? GetAncestor(Transform? transform, int levels)
    {
        for (; levels > 0; levels--) transform = transform?.Parent;
        return transform;
    }

    /// <summary>Also updates the container hierarchy if pooled objects stay active, because containers then activate and deactivate those below them.</summary>
    public static void SetParentTransform(
        Transform transform, Transform? newParent, AbstractItemAnimationContainer? container, bool worldPositionStays)
    {
        if (container != null && ItemAnimationConfig.Instance.PoolMode == PoolMode.Active)
        {
            container.Parent?.Children.Remove(container);
            if (newParent != null)
            {
                var above = newParent.Owner.Find<AbstractItemAnimationContainer>(Search.Parents, inactive: true);
                container.Parent = above is { ActionOnFinish: ActionOnFinish.Pool } ? above : null;
                container.Parent?.Children.Add(container);
            }
        }
        transform.SetParent(newParent, worldPositionStays);
    }

    // ------------------------------------------------------------------ cameras

    public static Camera? FindCameraByLayer(IReadOnlyList<Camera> cameras, SceneObject o)
    {
        for (int i = 0; i < cameras.Count; i++)
            if ((cameras[i].Layers & 1 << o.Layer) != 0) return cameras[i];
        return null;
    }

    /// <summary>The distance from the camera along its viewing direction.</summary>
    public static float CameraDistance(Vector3 position, Camera camera) =>
        Vector3.Dot(position - camera.Transform.Position, camera.Transform.Forward);

    /// <summary>The position that a second camera shows at the same point on the screen.</summary>
    public static Vector3 TransferWorldCoordinates(Vector3 position, Camera? cameraFrom, Camera? cameraTo, float cameraDistance)
    {
        if (cameraFrom == null || cameraTo == null) return position;
        return cameraTo.ScreenToWorld(cameraFrom.WorldToScreen(position) with { Z = cameraDistance });
    }

    // ------------------------------------------------------------------ dictionaries, authored as two parallel lists

    /// <exception cref="FormatException"/>
    public static Dictionary<string, T> KVListsToDict<T>(List<string> keys, List<T> values)
    {
        if (keys.Count != values.Count)
            throw new FormatException("Lists of visualization views and visualization names are out of sync, please fix manually");
        Dictionary<string, T> all = [];
        for (int i = 0; i < keys.Count; i++) all.Add(keys[i], values[i]);
        return all;
    }

    public static void DictToKVLists<T>(Dictionary<string, T> all, List<string> keys, List<T> values)
    {
        keys.Clear();
        values.Clear();
        keys.AddRange(all.Keys);
        values.AddRange(all.Values);
    }
}
