using System.Diagnostics.CodeAnalysis;

namespace Quorvel.Engine;

/// <summary>Where a search looks besides the object itself.</summary>
public enum Search { Self, Children, Parents }

/// <summary>A node in a scene's tree: a name, a transform, an active state, and the components that define what it does.</summary>
public sealed class SceneObject : EngineObject
{
    /// <summary>All living objects with a tag, for <see cref="Scenes.FindByTag"/>.</summary>
    internal static readonly List<SceneObject> Tagged = [];

    internal readonly List<Component> components = new(4);
    internal bool activeSelf = true;

    /// <summary>The scene of a root object; null if the object survives scene changes. Meaningless on children.</summary>
    internal Scene? rootScene;

    /// <summary>Releases the assets that the object still uses after leaving the scene that loaded them.</summary>
    internal Action? GiveBack;

    /// <summary>Set on the root of a new tree until its services are injected; keeps the whole tree inactive.</summary>
    internal bool isHeld;

    /// <summary>Incremented whenever <see cref="ActiveInHierarchy"/> changes.</summary>
    internal int Activity;

    /// <summary>Destruction has begun: the last hooks are running or have run.</summary>
    internal bool IsGoing;
    string tag = "";

    /// <summary>Creates an object at the root of the active scene.</summary>
    public SceneObject(string name) : this(name, asRect: false) { }

    public SceneObject(string name, bool asRect) : this(name, asRect, isPrototype: true)
    {
        Lifecycle.Place(this, Scenes.Active);
        Lifecycle.Awaken(this, null, false);
    }

    SceneObject(string name, bool asRect, bool isPrototype)
    {
        MainThread.Check();
        Name = name;
        IsPrototype = isPrototype;
        Transform = asRect ? new RectTransform() : new Transform();
        Transform.Owner = this;
        components.Add(Transform);
    }

    /// <summary>Creates a dormant object, to be set up before <see cref="Lifecycle.Place"/> takes its whole tree into a scene.</summary>
    internal static SceneObject Dormant(string name, bool asRect = false) => new(name, asRect, isPrototype: true);

    public string Tag
    {
        get => tag;
        set
        {
            ThrowIfDestroyed();
            if (!IsPrototype && tag.Length > 0) Tagged.Remove(this);
            tag = value;
            if (!IsPrototype && tag.Length > 0) Tagged.Add(this);
        }
    }

    public int Layer { get; set; }
    public Scene? Scene => IsPrototype ? null : Transform.Root.Owner.rootScene;

    public bool ActiveSelf => activeSelf;
    public bool ActiveInHierarchy { get; internal set; }

    /// <summary>True for dormant objects, such as loaded templates: no scene, no injection, no hooks. <see cref="Clone"/> makes living copies.</summary>
    public bool IsPrototype { get; internal set; }

    public Transform Transform { get; }
    public RectTransform? Rect => Transform as RectTransform;
    public IReadOnlyList<Component> Components => components;

    /// <summary>Runs the hooks of the whole subtree before it returns, unless called from one of them.</summary>
    [AuthoredAction]
    public void SetActive(bool on) => Lifecycle.SetActive(this, on);

    public T Add<T>() where T : Component, new() => (T)Lifecycle.Attach(this, new T());

    public Component Add(Type type) => Lifecycle.Attach(this, (Component)Activator.CreateInstance(type)!);

    public T? Get<T>() where T : class
    {
        ThrowIfDestroyed();
        foreach (var c in components)
            if (c is T t) return t;
        return null;
    }

    public bool TryGet<T>([NotNullWhen(true)] out T? c) where T : class => (c = Get<T>()) != null;

    public T? Find<T>(Search where = Search.Children, bool inactive = false) where T : class
    {
        ThrowIfDestroyed();
        return Finder.Find<T>(this, where, inactive);
    }

    /// <summary>Adds all matches to the list, depth first, parents before children.</summary>
    public void FindAll<T>(List<T> into, Search where = Search.Children, bool inactive = false) where T : class
    {
        ThrowIfDestroyed();
        Finder.FindAll(this, into, where, inactive);
    }

    public SceneObject Clone(Transform? parent = null, bool keepWorldPlacement = false) => Cloner.Clone(this, parent, keepWorldPlacement);

    public void SetLayerRecursive(int layer)
    {
        Layer = layer;
        foreach (var child in Transform.Children) child.Owner.SetLayerRecursive(layer);
    }

    public void KeepAcrossScenes() => Scenes.KeepAcross(this);

    /// <summary>"Root/Child/Name", for log lines.</summary>
    public string Path => Transform.Parent is { } p ? $"{p.Owner.Path}/{Name}" : Name;

    internal override void OnDestruction()
    {
        if (tag.Length > 0) Tagged.Remove(this);
        GiveBack?.Invoke();
    }

    internal void ThrowIfGone()
    {
        if (IsGoing) throw new ObjectDestroyedException(Name);
    }
}
