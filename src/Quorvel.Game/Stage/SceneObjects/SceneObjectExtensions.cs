using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.SceneObjects;

public static class SceneObjectExtensions
{
    /// <summary>Finds the first component on the object or its active descendants.</summary>
    public static bool TryGetComponentInChildren<T>(this SceneObject sceneObject, [NotNullWhen(true)] out T? component) where T : class =>
        (component = sceneObject.Find<T>()) is not null;

    /// <summary>The bounds of all active meshes in the hierarchy, or the object's position if there are none.</summary>
    public static RectF GetBoundsForAllMeshRenderers(this SceneObject sceneObject)
    {
        List<MeshRenderer> renderers = [];
        sceneObject.FindAll(renderers);
        var position = sceneObject.Transform.Position;
        return renderers.Count == 0
            ? new RectF(position.X, position.Y, 0, 0)
            : renderers.Select(renderer => renderer.Bounds)
                .Aggregate((all, one) => RectF.FromMinMax(Vector2.Min(all.Min, one.Min), Vector2.Max(all.Max, one.Max)));
    }
}

public static class SceneExtensions
{
    /// <summary>Depth first, including components on inactive objects.</summary>
    public static T[] GetAllComponents<T>(this Scene scene) where T : class
    {
        List<T> all = [];
        foreach (var root in scene.Roots)
            root.Owner.FindAll(all, inactive: true);
        return [.. all];
    }
}

public static class SceneManagerHelper
{
    /// <summary>In load order.</summary>
    public static string[] GetLoadedSceneNames() => [.. Scenes.Loaded.Select(scene => scene.Name)];
}
