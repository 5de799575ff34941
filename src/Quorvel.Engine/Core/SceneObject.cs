namespace Quorvel.Engine;

/// <summary>Where a search looks besides the object itself.</summary>
public enum Search { Self, Children, Parents }

/// <summary>A thing in a scene: a place, a name, an activity, and the components that make it what it is.</summary>
public sealed class SceneObject : EngineObject
{
    internal readonly List<Component> components = new(4);
    internal bool activeSelf = true;

    /// <summary>Appears at the root of the active scene.</summary>
    public SceneObject(string name) : this(name, asRect: false) { }

    public SceneObject(string name, bool asRect)
    {
        Name = name;
        Transform = asRect ? new RectTransform() : new Transform();
        Transform.Owner = this;
        components.Add(Transform);
        Lifecycle.ObjectMade(this);
    }

    public string Tag { get; set; } = "";
    public int Layer { get; set; }
    public Scene? Scene { get; internal set; }

    public bool ActiveSelf => activeSelf;
    public bool ActiveInHierarchy { get; internal set; }

    /// <summary>Dormant: no scene, no injection, no hooks. Made by loading a template, copied by <see cref="Clone"/>.</summary>
    public bool IsPrototype { get; internal set; }

    public Transform Transform { get; internal set; }
    public RectTransform? Rect => Transform as RectTransform;
    public IReadOnlyList<Component> Components => components;

    public void SetActive(bool on) => Lifecycle.SetActive(this, on);

    public T Add<T>() where T : Component, new() => (T)Lifecycle.AddComponent(this, new T());

    public Component Add(Type type) => Lifecycle.AddComponent(this, (Component)Activator.CreateInstance(type)!);

    public T? Get<T>() where T : class
    {
        foreach (var c in components)
            if (c is T t && !c.IsDestroyed) return t;
        return null;
    }

    public bool TryGet<T>([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? c) where T : class => (c = Get<T>()) != null;

    public T? Find<T>(Search where = Search.Children, bool inactive = false) where T : class => Finder.Find<T>(this, where, inactive);

    public void FindAll<T>(List<T> into, Search where = Search.Children, bool inactive = false) where T : class =>
        Finder.FindAll(this, into, where, inactive);

    public SceneObject Clone(Transform? parent = null, bool keepWorldPlacement = false) => Cloner.Clone(this, parent, keepWorldPlacement);

    public void SetLayerRecursive(int layer)
    {
        Layer = layer;
        for (int i = 0; i < Transform.ChildCount; i++) Transform.GetChild(i).Owner.SetLayerRecursive(layer);
    }

    public void KeepAcrossScenes() => Scenes.KeepAcross(this);

    /// <summary>"Root/Child/Name", for log lines.</summary>
    public string Path => Transform.Parent is { } p ? $"{p.Owner.Path}/{Name}" : Name;

    internal override void OnDestruction() { }
}
