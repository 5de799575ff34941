using System.Collections.Concurrent;
using System.Reflection;

namespace Quorvel.Engine;

[Flags]
enum Hooks
{
    None = 0, Created = 1, Enabled = 2, Start = 4, Update = 8, LateUpdate = 16, Disabled = 32, Destroyed = 64,
    AppFocus = 128, AppPause = 256, AppQuit = 512
}

/// <summary>Limits an object to one component of the class.</summary>
[AttributeUsage(AttributeTargets.Class)]
sealed class OnlyOnePerObjectAttribute : Attribute;

/// <summary>Cached facts about a component class: the hooks it overrides, its update order, and its living instances.</summary>
sealed class ComponentClass
{
    static readonly (Hooks, MethodInfo)[] hookMethods = [.. Enum.GetValues<Hooks>().Where(h => h != Hooks.None)
        .Select(h => (h, typeof(Component).GetMethod($"On{h}", BindingFlags.Instance | BindingFlags.NonPublic)!))];

    static readonly ConcurrentDictionary<Type, ComponentClass> classes = new();
    static readonly List<ComponentClass> inOrder = [];
    static readonly Dictionary<Type, List<ComponentClass>> byKind = [];

    readonly Type type;
    readonly Hooks hooks;
    internal readonly int Order;
    internal readonly bool OnlyOne;

    /// <summary>The living components of exactly this class, without prototypes, oldest first.</summary>
    internal readonly Roster Living = new(Roster.Kind.Living);

    ComponentClass(Type type)
    {
        this.type = type;
        Order = type.GetCustomAttribute<UpdateOrderAttribute>()?.Order ?? 0;
        OnlyOne = type.IsDefined(typeof(OnlyOnePerObjectAttribute));
        foreach (var (hook, method) in hookMethods)
            if (Overrides(type, method)) hooks |= hook;
    }

    internal static ComponentClass Of(Type type) => classes.GetOrAdd(type, static t =>
    {
        var made = new ComponentClass(t);
        lock (inOrder)
        {
            inOrder.Add(made);
            byKind.Clear();
        }
        return made;
    });

    /// <summary>All instantiated component classes that are, derive from or implement the given type.</summary>
    internal static List<ComponentClass> OfKind(Type kind)
    {
        lock (inOrder)
        {
            if (byKind.TryGetValue(kind, out var found)) return found;
            return byKind[kind] = inOrder.FindAll(c => kind.IsAssignableFrom(c.type));
        }
    }

    internal bool Has(Hooks hook) => (hooks & hook) != 0;

    static bool Overrides(Type type, MethodInfo hook)
    {
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public | BindingFlags.DeclaredOnly;
        for (var t = type; t != typeof(Component); t = t.BaseType!)
            foreach (var m in t.GetMember(hook.Name, MemberTypes.Method, Own))
                if (((MethodInfo)m).GetBaseDefinition() == hook) return true;
        return false;
    }

    [OnEngineStart]
    internal static void Reset()
    {
        foreach (var c in OfKind(typeof(Component))) c.Living.Clear();
    }
}
