using System.Globalization;
using System.Text;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

static class LoggerUtils
{
    const string LogPrefix = "~ItemAnimation:";

    internal static string BuildLogString(string message, string message2, ref Severity severity)
    {
        var pool = ItemAnimationObjectPool.Instance;
        string line = string.Create(CultureInfo.InvariantCulture,
            $"{LogPrefix} {Time.Frame}{Prepare(message)}{Prepare(message2)} active:{pool.ActiveObjectCount} pooled:{pool.PooledObjectCount} roots:{pool.PooledRootsCount}");
        if (pool.PooledObjectCount == pool.PooledRootsCount) return line;
        severity = Severity.Error;
        return BuildDivergedString(line, pool);

        static string Prepare(string text) => text.Length > 0 ? " " + text : "";
    }

    /// <summary>Lists the pooled objects, the children of the pool's root, and those found in only one of the two.</summary>
    static string BuildDivergedString(string line, IItemAnimationObjectPool pool)
    {
        var (objects, roots) = (pool.PooledObjects, pool.PooledRoots);
        var text = new StringBuilder(line);
        if (objects.Count == pool.PooledObjectCount && roots.Count == pool.PooledRootsCount) text.Append(" DIVERGES!");
        else
            // Pooled objects were destroyed outside the pool.
            text.Append("INTERNAL ERROR: Pooled counters out of sync:\n").Append(CultureInfo.InvariantCulture,
                $"pooledObjects.Count:{objects.Count} ItemAnimationObjectPool.Instance.PooledObjectCount:{pool.PooledObjectCount}\n"
                + $"pooledRoots.Count:{roots.Count} ItemAnimationObjectPool.Instance.PooledRootsCount:{pool.PooledRootsCount}");
        List("Pooled objects", objects);
        List("Pooled roots", roots);
        text.Append("\n\n");
        ListRest("Only found in Objects:", objects.Except(roots));
        text.Append('\n');
        ListRest("Only found in Roots:", roots.Except(objects));
        return text.ToString();

        void List(string title, List<SceneObject> all)
        {
            text.Append("\n\n").Append(title).Append(":\n----------------------");
            foreach (var o in all) text.Append('\n').Append(o.Name);
        }

        void ListRest(string title, IEnumerable<SceneObject> rest)
        {
            string[] names = [.. rest.Select(o => o.Name + "\n")];
            if (names.Length > 0) text.Append(title).Append('\n').AppendJoin("", names);
        }
    }

    internal static string BuildHierarchyString(SceneObject? o)
    {
        if (!o.IsAlive()) return "There is no object.";
        string parent = o!.Transform.Parent is { } p ? $"'{p.Owner.Name}'" : "<null>";
        var text = new StringBuilder($"Hierarchy of '{o.Name}' parent:{parent}\n").Append('=', 84).Append('\n');
        Add(o, "");
        return text.ToString();

        void Add(SceneObject o, string tabs)
        {
            text.Append(tabs).Append('\'').Append(o.Name).Append('\'');
            if (!o.ActiveSelf) text.Append(" (inactive)");
            if (!o.ActiveInHierarchy) text.Append(" (inactive in hierarchy)");
            text.Append('\n').Append(tabs).Append("Behaviours:");
            foreach (var c in o.Components)
            {
                if (c is Transform) continue;
                text.Append(' ').Append(c.GetType().Name);
                if (!c.Enabled) text.Append("(disabled)");
                if (c is Animator a) text.Append("(controller:").Append(a.Controller?.Name ?? "<null>").Append(')');
            }
            text.Append('\n');
            foreach (var child in o.Transform.Children) Add(child.Owner, tabs + "\t");
        }
    }

    /// <summary>"/Root/Child/Leaf"</summary>
    internal static string GetPath(Transform t) => "/" + t.Owner.Path;
}
