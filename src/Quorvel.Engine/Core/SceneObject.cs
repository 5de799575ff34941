using System.Diagnostics.CodeAnalysis;

namespace Quorvel.Engine;

/// <summary>Where a search looks besides the object itself.</summary>
public enum Search { Self, Children, Parents }

/// <summary>A thing in a scene: a place, a name, an activity, and the components that make it what it is.</summary>
public sealed class SceneObject : EngineObject
{
    /// <summary>The living ones with a tag: few, and looked for by it.</summary>
    internal static readonly List<SceneObject> Tagged = [];

    internal readonly List<Component> components = new(4);
    internal bool activeSelf = true;

    /// <summary>Where it stands without a parent; null: with the objects that survive all scenes.</summary>
    internal Scene? rootScene;

    /// <summary>Returns what it still needed of the scene that it came with, and has left.</summary>
    internal Action? GiveBack;

    /// <summary>On the root of a new tree that does not have its services yet: everything below sleeps.</summary>
    internal bool isHeld;

    /// <summary>Counts how often it was switched on or off, by itself or with what holds it.</summary>
    internal int Activity;

    /// <summary>Its last hooks are running, or have run.</summary>
    internal bool IsGoing;
    string tag = "";

    /// <summary>Appears at the root of the active scene.</summary>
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

    /// <summary>
    /// An object in the dark: it can be furnished in peace, until <see cref="Lifecycle.Place"/> takes its whole tree into a scene.
    /// </summary>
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

    /// <summary>Dormant: no scene, no injection, no hooks. Made by loading a template, copied by <see cref="Clone"/>.</summary>
    public bool IsPrototype { get; internal set; }

    public Transform Transform { get; }
    public RectTransform? Rect => Transform as RectTransform;
    public IReadOnlyList<Component> Components => components;

    /// <summary>The hooks of everything below have run when it returns.</summary>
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

    /// <summary>Adds to the list, depth first, parents before children.</summary>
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
