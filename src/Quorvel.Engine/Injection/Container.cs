using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Quorvel.Engine;

/// <summary>The services of a scene, or of the whole project. Services that it doesn't have are requested from its parent.</summary>
public sealed class Container
{
    /// <summary>The types that are being created or injected, outermost first. Used to detect cycles and for error messages.</summary>
    static readonly List<(Type Who, Binding? For)> chain = [];

    static readonly Dictionary<Type, Func<Container, Type?, object>> indirect = [];

    readonly Container? parent;
    readonly List<Binding> bindings;
    readonly HashSet<Type> restricted = [];
    readonly HashSet<object> injected = new(ReferenceEqualityComparer.Instance);

    /// <summary>Created objects that must be injected before anything receives them. New scene objects are activated after that.</summary>
    readonly Queue<(object What, SceneObject? Tree)> unfinished = [];

    /// <summary>By key and requested type. The key is the binding's id or the only class that may receive it, or null if it has neither.</summary>
    readonly Dictionary<(object? Key, Type Service), List<Binding>> known = [];
    ITickable[] tickables = [];
    ILateTickable[] lateTickables = [];

    internal Container(string name, Container? parent, Scene? scene, Binder binder)
    {
        (Name, this.parent, Scene, bindings) = (name, parent, scene, binder.Bindings);
        if (parent != null) restricted.UnionWith(parent.restricted);
        foreach (var b in bindings) Register(b);
    }

    public string Name { get; }
    public bool IsDisposed { get; private set; }

    /// <summary>The scene of the objects that the container creates; null: they survive scene changes.</summary>
    internal Scene? Scene { get; }

    // ------------------------------------------------------------------ registrations

    /// <summary>Restricted services are registered under the classes that may receive them, so other classes can't find them.</summary>
    void Register(Binding b)
    {
        if (b.Consumers != null) restricted.UnionWith(b.Services);
        foreach (var service in b.Services)
        {
            if (b.Id != null || b.Consumers == null) Add(b.Id, service);
            foreach (var consumer in b.Consumers ?? []) Add(consumer, service);
        }

        void Add(object? key, Type service)
        {
            if (!known.TryGetValue((key, service), out var all)) known[(key, service)] = all = [];
            all.Add(b);
        }
    }

    object Provide(Binding b) => (b.IsTransient ? null : b.Instance) ?? Make(b);

    object Make(Binding b)
    {
        ThrowIfDisposed();
        if (chain.Exists(link => link.For == b)) throw new InjectionException($"Circular dependency: {Chain(b.Made)}.");
        chain.Add((b.Made, b));
        try
        {
            var made = b.Make(this);
            if (!b.IsTransient) b.Instance = made;
            if (b.IsGiven) unfinished.Enqueue((made, null));
            return made;
        }
        finally { chain.RemoveAt(chain.Count - 1); }
    }

    static string Chain(Type? next = null) =>
        string.Join(" → ", chain.Select(link => link.Who).Append(next).OfType<Type>().Select(t => t.Name));

    // ------------------------------------------------------------------ resolving

    public T Resolve<T>(object? id = null) where T : class => (T)Get(typeof(T), id, null);

    public bool TryResolve<T>([NotNullWhen(true)] out T? service) where T : class
    {
        bool found = TryGet(typeof(T), null, null, out object? it);
        service = (T?)it;
        return found;
    }

    object Get(Type type, object? id, Type? consumer) =>
        TryGet(type, id, consumer, out object? found)
            ? found
            : throw new InjectionException($"No binding found: {Chain(type)}{(id == null ? "" : $" '{id}'")}.");

    bool TryGet(Type type, object? id, Type? consumer, [NotNullWhen(true)] out object? found)
    {
        MainThread.Check();
        ThrowIfDisposed();
        if (type.IsConstructedGenericType && TryGetIndirect(type, consumer, out found)) return true;
        if (id != null) return TryFind(id, type, out found);
        if (restricted.Contains(type))
            for (var c = consumer; c != null; c = c.BaseType)
                if (TryFind(c, type, out found)) return true;
        return TryFind(null, type, out found);
    }

    /// <summary>The nearest container that has the service provides it, using the last of its bindings.</summary>
    bool TryFind(object? key, Type type, [NotNullWhen(true)] out object? found)
    {
        found = key == null && type == typeof(Container) ? this : null;
        for (var c = this; c != null && found == null; c = c.parent)
            if (c.known.TryGetValue((key, type), out var all)) found = c.Provide(all[^1]);
        FinishAll();
        return found != null;
    }

    // Lists, Lazy and Func. Restrictions apply to these as well, depending on the receiver.

    bool TryGetIndirect(Type type, Type? consumer, [NotNullWhen(true)] out object? found)
    {
        if (!indirect.TryGetValue(type, out var get))
        {
            string? by = type.GetGenericTypeDefinition() switch
            {
                var t when t == typeof(IReadOnlyList<>) => nameof(ListOf),
                var t when t == typeof(Lazy<>) => nameof(LazyOf),
                var t when t == typeof(Func<>) => nameof(FuncOf),
                _ => null
            };
            if (by != null)
                get = typeof(Container).GetMethod(by, BindingFlags.Instance | BindingFlags.NonPublic)!
                    .MakeGenericMethod(type.GenericTypeArguments).CreateDelegate<Func<Container, Type?, object>>();
            indirect[type] = get!;
        }
        found = get?.Invoke(this, consumer);
        return found != null;
    }

    object LazyOf<T>(Type? consumer) => new Lazy<T>(() => (T)Get(typeof(T), null, consumer));
    object FuncOf<T>(Type? consumer) => () => (T)Get(typeof(T), null, consumer);

    /// <summary>Includes the services of all parents, outermost first.</summary>
    object ListOf<T>(Type? consumer)
    {
        List<T> list = [];
        AddAll(null);
        if (restricted.Contains(typeof(T)) && consumer != null) AddAll(consumer);
        FinishAll();
        return list;

        void AddAll(object? key)
        {
            int outermost = list.Count;
            for (var c = this; c != null; c = c.parent)
                if (c.known.TryGetValue((key, typeof(T)), out var all)) list.InsertRange(outermost, all.Select(c.Provide).Cast<T>().ToList());
        }
    }

    // ------------------------------------------------------------------ creating

    void FinishAll()
    {
        for (var c = this; c != null; c = c.parent) c.Finish();
    }

    void Finish()
    {
        while (unfinished.TryDequeue(out var next))
        {
            var (what, tree) = next;
            if (tree == null)
            {
                InjectNew(what);
                continue;
            }
            InjectTree(tree);
            Lifecycle.Awaken(tree, null, false);
        }
    }

    /// <summary>Creates an object of a plain class. Arguments are matched to its dependencies by type; all others come from the container.</summary>
    public T Create<T>(params object[] arguments)
    {
        chain.Add((typeof(T), null));
        try { return (T)Create(typeof(T), arguments); }
        finally { chain.RemoveAt(chain.Count - 1); }
    }

    internal object Create(Type type, object[] arguments)
    {
        if (type.IsAssignableTo(typeof(Component)))
            throw new InjectionException($"{Chain()}: a component can only be created on an object; specify where it comes from.");
        if (type.IsAbstract) throw new InjectionException($"{Chain()} is abstract and cannot be created; specify which class implements it.");
        var (how, needs) = InjectionPlan.Of(type).Constructor;
        var left = arguments.Length == 0 ? null : new List<object>(arguments);
        var made = how.Invoke(BindingFlags.DoNotWrapExceptions, null, Collect(needs, type, left), null);
        Fill(made, left);
        return made;
    }

    /// <summary>Sets the marked fields and calls the marked methods of an existing object.</summary>
    public void Inject(object target)
    {
        chain.Add((target.GetType(), null));
        try { Fill(target, null); }
        finally { chain.RemoveAt(chain.Count - 1); }
    }

    void Fill(object target, List<object>? arguments)
    {
        var type = target.GetType();
        var plan = InjectionPlan.Of(type);
        foreach (var (how, needs) in plan.Fields)
            if (Collect(needs, type, arguments) is { } value) how.SetValue(target, value);
        foreach (var (how, needs) in plan.Methods)
            how.Invoke(target, BindingFlags.DoNotWrapExceptions, null, Collect(needs, type, arguments), null);
    }

    object?[] Collect(Dependency[] needs, Type consumer, List<object>? arguments)
    {
        var values = new object?[needs.Length];
        for (int i = 0; i < needs.Length; i++) values[i] = Collect(needs[i], consumer, arguments);
        return values;
    }

    object? Collect(Dependency need, Type consumer, List<object>? arguments)
    {
        int given = arguments?.FindIndex(need.Type.IsInstanceOfType) ?? -1;
        if (given >= 0)
        {
            object value = arguments![given];
            arguments.RemoveAt(given);
            return value;
        }
        if (TryGet(need.Type, need.Id, consumer, out object? found)) return found;
        return need.IsOptional ? need.Default : Get(need.Type, need.Id, consumer);
    }

    /// <summary>A service may also be part of a scene; this keeps it from being injected twice.</summary>
    void InjectOnce(object target)
    {
        if (target is Component c)
        {
            if (c.isInjected) return;
            c.isInjected = true;
        }
        else if (!injected.Add(target)) return;
        Inject(target);
    }

    /// <summary>If this fails, the error is logged and the object lives on without its services.</summary>
    internal void InjectNew(object target) => Guard(target, static (c, target) => c.InjectOnce(target));

    internal void InjectTree(SceneObject tree)
    {
        // Indexed loop: an injected method may add components, which are then injected too.
        for (int i = 0; i < tree.components.Count; i++) InjectNew(tree.components[i]);
        foreach (var child in tree.Transform.Children) InjectTree(child.Owner);
    }

    // ------------------------------------------------------------------ objects

    /// <summary>Clones a prototype, and injects the copy before its first hook runs.</summary>
    public SceneObject Instantiate(SceneObject prototype, Transform? parent = null, bool keepWorldPlacement = false)
    {
        ThrowIfDisposed();
        var copy = Cloner.Copy(prototype);
        Lifecycle.Place(copy, Scene);
        InjectTree(copy);
        Lifecycle.Awaken(copy, parent, keepWorldPlacement);
        return copy;
    }

    /// <summary>Returns the component of that class on the copy or one of its descendants.</summary>
    public T Instantiate<T>(SceneObject prototype, Transform? parent = null, bool keepWorldPlacement = false) where T : class =>
        Instantiate(prototype, parent, keepWorldPlacement).Find<T>(inactive: true)
        ?? throw new InjectionException($"The prototype '{prototype.Name}' has no {typeof(T).Name}.");

    public T Instantiate<T>(T prototype, Transform? parent = null, bool keepWorldPlacement = false) where T : Component =>
        Instantiate<T>(prototype.Owner, parent, keepWorldPlacement);

    /// <summary>Adds a new component, and injects it before its first hook runs.</summary>
    public T AddTo<T>(SceneObject o) where T : Component, new()
    {
        ThrowIfDisposed();
        return (T)Lifecycle.Attach(o, new T(), this);
    }

    internal Component NewObject(string name, Type type)
    {
        var o = SceneObject.Dormant(name);
        Lifecycle.Place(o, Scene);
        var component = o.Add(type);
        unfinished.Enqueue((component, o));
        return component;
    }

    // ------------------------------------------------------------------ lifecycle

    /// <summary>Creates all eager services, and those that the container initialises or ticks.</summary>
    internal void MakeServices()
    {
        foreach (var b in bindings)
            if (!b.IsTransient && (b.IsEager || b.Offers<IInitializable>() || b.Offers<ITickable>() || b.Offers<ILateTickable>()))
                Guard(b, static (c, b) =>
                {
                    c.Provide(b);
                    c.FinishAll();
                });
    }

    internal void Initialize()
    {
        tickables = Made<ITickable>();
        lateTickables = Made<ILateTickable>();
        foreach (var i in Made<IInitializable>()) Guard(i, static (_, i) => i.Initialize());
    }

    internal void Tick()
    {
        foreach (var t in tickables) Guard(t, static (_, t) => t.Tick());
    }

    internal void LateTick()
    {
        foreach (var t in lateTickables) Guard(t, static (_, t) => t.LateTick());
    }

    /// <summary>Called while the objects still exist and services can still be resolved.</summary>
    internal void DisposeServices()
    {
        foreach (var d in Made<IDisposable>()) Guard(d, static (_, d) => d.Dispose());
    }

    /// <summary>Child containers keep the services that they already have.</summary>
    internal void Close()
    {
        IsDisposed = true;
        tickables = [];
        lateTickables = [];
    }

    /// <summary>In binding order; an object with several bindings is included once.</summary>
    T[] Made<T>() where T : class =>
        [.. bindings.Where(b => b.Offers<T>()).Select(b => b.Instance).OfType<T>().Distinct<T>(ReferenceEqualityComparer.Instance)];

    void Guard<T>(T what, Action<Container, T> call)
    {
        try { call(this, what); }
        catch (Exception e) { Diagnostics.Exception(e, what as EngineObject); }
    }

    void ThrowIfDisposed()
    {
        if (IsDisposed) throw new ContainerDisposedException(Name);
    }
}
