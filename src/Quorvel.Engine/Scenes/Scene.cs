namespace Quorvel.Engine;

public enum SceneLoadMode { Single, Additive }

/// <summary>Objects that are loaded and unloaded together, optionally with services of their own.</summary>
public sealed class Scene
{
    internal readonly List<Transform> roots = [];

    internal Scene(string name, string key) => (Name, Key) = (name, key);

    internal ISceneFile? File { get; init; }

    /// <summary>The file's name without extension.</summary>
    public string Name { get; }
    public string Key { get; }
    public IReadOnlyList<Transform> Roots => roots;

    /// <summary>Null without a <see cref="SceneContext"/>.</summary>
    public Container? Container { get; internal set; }
}

public sealed class SceneLoad : AsyncOp
{
    internal SceneLoad(string key, SceneLoadMode mode, int priority) => (Key, Mode, Priority, AskedIn) = (key, mode, priority, Time.Frame);

    public string Key { get; }

    /// <summary>Null until it is loaded.</summary>
    public Scene? Scene { get; internal set; }

    internal SceneLoadMode Mode { get; }
    internal int Priority { get; }
    internal int AskedIn { get; }
    internal ISceneFile? File { get; set; }
}
