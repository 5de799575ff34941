namespace Quorvel.Engine;

public enum SceneLoadMode { Single, Additive }

public sealed class Scene
{
    internal readonly List<Transform> roots = [];

    internal Scene(string name, string key) => (Name, Key) = (name, key);

    public string Name { get; }
    public string Key { get; }
    public IReadOnlyList<Transform> Roots => roots;
}

public static class Scenes
{
    // Somewhere the first objects must stand; the first scene that is loaded alone takes its place.
    static readonly List<Scene> loaded = [new("Start", "")];
    static readonly List<Transform> kept = [];

    public static IReadOnlyList<Scene> Loaded => loaded;
    public static Scene Active { get; private set; } = loaded[0];

    internal static void KeepAcross(SceneObject o)
    {
        o.rootScene?.roots.Remove(o.Transform);
        o.rootScene = null;
        kept.Add(o.Transform);
    }

    /// <summary>The list of roots an object without parent stands in; null for prototypes.</summary>
    internal static List<Transform>? RootsOf(SceneObject o) => o.IsPrototype ? null : o.rootScene?.roots ?? kept;

    [OnEngineStart]
    internal static void Reset()
    {
        loaded.Clear();
        kept.Clear();
        loaded.Add(Active = new("Start", ""));
    }

    internal static void DestroyAll()
    {
        while (loaded.Count > 0)
        {
            DestroyRoots(loaded[^1].roots);
            loaded.RemoveAt(loaded.Count - 1);
        }
        DestroyRoots(kept);

        static void DestroyRoots(List<Transform> roots)
        {
            while (roots.Count > 0) EngineObject.DestroyNow(roots[^1].Owner);
        }
    }
}
