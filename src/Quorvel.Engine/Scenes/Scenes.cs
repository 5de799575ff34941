namespace Quorvel.Engine;

public enum SceneLoadMode { Single, Additive }

public sealed class Scene(string name, string key)
{
    internal readonly List<Transform> roots = [];
    public string Name { get; } = name;
    public string Key { get; } = key;
    public IReadOnlyList<Transform> Roots => roots;
}

public static class Scenes
{
    static readonly List<Scene> loaded = [new("Start", "")];
    static readonly List<Transform> kept = [];

    public static IReadOnlyList<Scene> Loaded => loaded;
    public static Scene Active { get; private set; } = loaded[0];

    internal static void Enlist(SceneObject o)
    {
        o.Scene = Active;
        Active.roots.Add(o.Transform);
    }

    internal static void KeepAcross(SceneObject o)
    {
        o.Scene?.roots.Remove(o.Transform);
        o.Scene = null;
        kept.Add(o.Transform);
    }

    /// <summary>The list of roots an object without parent stands in; null for prototypes.</summary>
    internal static List<Transform>? RootsOf(SceneObject o) => o.IsPrototype ? null : o.Scene?.roots ?? kept;
}
