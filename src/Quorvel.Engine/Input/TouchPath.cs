using System.Numerics;

namespace Quorvel.Engine;

/// <summary>An overlay that lets touches pass to some of the objects below it.</summary>
public interface ITouchFilter
{
    bool LetsThrough(SceneObject target);
}

/// <summary>Resolves the paths in scripts, such as "BattleTabPanel/Slot[3]", to objects and their position on the screen.</summary>
static class TouchPath
{
    internal static SceneObject? Find(string path)
    {
        var steps = path.Split('/', StringSplitOptions.RemoveEmptyEntries);
        foreach (var scene in Scenes.Loaded)
            if (FindBelow(scene.Roots, steps) is { } found) return found;
        return FindBelow(Scenes.Kept, steps);
    }

    static SceneObject? FindBelow(IReadOnlyList<Transform> roots, ReadOnlySpan<string> steps)
    {
        var (name, skip) = Parse(steps[0]);
        foreach (var r in roots)
            if (Walk(r, name, ref skip, steps) is { } found) return found;
        return null;
    }

    /// <summary>Searches in tree order. A name without an index may match a later object if only that one contains the rest of the path.</summary>
    static SceneObject? Walk(Transform t, string name, ref int skip, ReadOnlySpan<string> steps)
    {
        if (!t.Owner.ActiveInHierarchy) return null;
        if (t.Owner.Name == name && (steps[0] == name || skip-- == 0))
        {
            if (steps.Length == 1) return t.Owner;
            var (next, nextSkip) = Parse(steps[1]);
            foreach (var c in t.Children)
                if (Walk(c, next, ref nextSkip, steps[1..]) is { } found) return found;
            if (steps[0] != name) return null;
        }
        foreach (var c in t.Children)
            if (Walk(c, name, ref skip, steps) is { } found) return found;
        return null;
    }

    static (string Name, int Skip) Parse(string step) =>
        step.EndsWith(']') && step.LastIndexOf('[') is > 0 and var at && int.TryParse(step.AsSpan(at + 1, step.Length - at - 2), out int n) ? (step[..at], n) : (step, 0);

    internal static Vector2 MiddleOf(SceneObject o)
    {
        if (o.Rect is { } rect && Canvas.Above(rect) is { } canvas) return canvas.ToScreen(rect.TransformPoint(new(rect.Rect.Center, 0)));
        Camera? eye = null;
        foreach (var c in Cameras.All)
            if (c.TargetTexture == null && (c.Layers >> o.Layer & 1) != 0) eye = c;
        if (eye == null) throw new InvalidOperationException($"No camera shows '{o.Path}'.");
        var middle = o.Find<HitArea>()?.Center ?? (o.Find<IDrawEntry>()?.WorldBounds is { } b ? new(b.Center, o.Transform.Position.Z) : o.Transform.Position);
        var point = eye.WorldToScreen(middle);
        return new(point.X, point.Y);
    }

    /// <summary>False while a canvas above the object is switched off, as that of a view that is still opening.</summary>
    internal static bool IsVisible(SceneObject o)
    {
        for (Transform? t = o.Transform; t != null; t = t.Parent)
            if (t is RectTransform { canvas.Enabled: false }) return false;
        return true;
    }

    /// <summary>The object that would receive the touch instead of the target, or null.</summary>
    internal static SceneObject? CoverOf(SceneObject target, Vector2 point)
    {
        if (point.X < 0 || point.Y < 0 || point.X >= Screen.Width || point.Y >= Screen.Height)
            throw new InvalidOperationException($"'{target.Path}' is not on the screen: its centre is at {point}.");
        if (!IsVisible(target)) throw new InvalidOperationException($"'{target.Path}' is not visible yet.");
        var hits = new List<PointerHit>();
        PointerSystem.RaycastAll(point, hits);
        hits.RemoveAll(hit => hit.Object.Get<ITouchFilter>()?.LetsThrough(target) == true);
        if (hits.Count == 0) return null;
        var front = hits[0].Object;
        // If the target is a label on a button, the button receives the touch for it.
        var taker = PointerSystem.HandlerOf<IPointerDown>(front) ?? PointerSystem.HandlerOf<IPointerClick>(front) ?? front;
        return front.Transform.IsBelow(target.Transform) || target.Transform.IsBelow(taker.Transform) ? null : front;
    }
}
