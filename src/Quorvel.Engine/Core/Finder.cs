namespace Quorvel.Engine;

/// <summary>Finds living components by class or interface in all scenes and among the objects that survive them. Prototypes are excluded.</summary>
public static class Components
{
    /// <summary>The oldest match, or null.</summary>
    public static T? First<T>(bool inactive = false) where T : class
    {
        MainThread.Check();
        Component? first = null;
        foreach (var kind in ComponentClass.OfKind(typeof(T)))
            foreach (var c in kind.Living.Items)
            {
                if (c == null || !inactive && !c.Owner.ActiveInHierarchy) continue;
                if (first == null || c.InstanceId < first.InstanceId) first = c;
                break;
            }
        return first as T;
    }

    /// <summary>Adds all matches to the list, oldest first.</summary>
    public static void All<T>(List<T> into, bool inactive = false) where T : class
    {
        MainThread.Check();
        int before = into.Count;
        var kinds = ComponentClass.OfKind(typeof(T));
        foreach (var kind in kinds)
            foreach (var c in kind.Living.Items)
                if (c != null && (inactive || c.Owner.ActiveInHierarchy)) into.Add((T)(object)c);
        if (kinds.Count > 1) into.Sort(before, into.Count - before, ByAge<T>.Instance);
    }

    sealed class ByAge<T> : IComparer<T>
    {
        internal static readonly ByAge<T> Instance = new();
        public int Compare(T? a, T? b) => ((EngineObject)(object)a!).InstanceId.CompareTo(((EngineObject)(object)b!).InstanceId);
    }
}

/// <summary>Searches an object and its ancestors or descendants.</summary>
static class Finder
{
    internal static T? Find<T>(SceneObject o, Search where, bool inactive) where T : class
    {
        if (inactive || o.ActiveInHierarchy)
            foreach (var c in o.components)
                if (c is T found) return found;
        if (where == Search.Parents) return o.Transform.Parent is { } p ? Find<T>(p.Owner, where, inactive) : null;
        if (where == Search.Children)
            foreach (var c in o.Transform.Children)
                if (Find<T>(c.Owner, where, inactive) is { } below) return below;
        return null;
    }

    /// <summary>Includes inactive objects.</summary>
    internal static Component? Find(SceneObject o, Type type, Search where)
    {
        if (o.components.Find(type.IsInstanceOfType) is { } found) return found;
        if (where == Search.Parents) return o.Transform.Parent is { } p ? Find(p.Owner, type, where) : null;
        if (where == Search.Children)
            foreach (var c in o.Transform.Children)
                if (Find(c.Owner, type, where) is { } below) return below;
        return null;
    }

    internal static void FindAll<T>(SceneObject o, List<T> into, Search where, bool inactive) where T : class
    {
        if (inactive || o.ActiveInHierarchy)
            foreach (var c in o.components)
                if (c is T t) into.Add(t);
        if (where == Search.Parents && o.Transform.Parent is { } p) FindAll(p.Owner, into, where, inactive);
        if (where == Search.Children)
            foreach (var c in o.Transform.Children) FindAll(c.Owner, into, where, inactive);
    }
}
