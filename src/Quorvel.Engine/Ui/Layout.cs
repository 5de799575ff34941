using System.Numerics;

namespace Quorvel.Engine;

/// <summary>The sizes that an element requests along one axis. Negative values are ignored.</summary>
public readonly record struct LayoutSize(float Min, float Preferred, float Flexible = 0);

/// <summary>A component that requests a size for its object.</summary>
public interface ILayoutElement
{
    /// <summary>Called after the children have been measured.</summary>
    void CalculateLayoutInputHorizontal() { }

    /// <summary>Called once the width is final, so heights may depend on it.</summary>
    void CalculateLayoutInputVertical() { }

    /// <param name="axis">0: width, 1: height.</param>
    LayoutSize SizeAlong(int axis);

    /// <summary>The highest priority with a value wins; among equals, the larger value.</summary>
    int LayoutPriority => 0;
}

/// <summary>A component that places children or sizes its own object. Called for parents before their children.</summary>
public interface ILayoutController
{
    void SetLayoutHorizontal();
    void SetLayoutVertical();
}

/// <summary>Updates everything that groups and fitters control, once per frame and only where something has changed.</summary>
public static class Layout
{
    /// <summary>Callbacks may change sizes again. This limit keeps endless changes from blocking the frame.</summary>
    const int MostRounds = 8;

    static List<RectTransform> dirty = [], working = [];
    /// <summary>Rectangles whose size change is to be reported; null once it has been.</summary>
    static readonly List<RectTransform?> resized = [];
    static int tellings;
    static bool isApplying;

    /// <summary>Must be called when something changes that the layout of this rectangle, or of the groups around it, depends on.</summary>
    public static void MarkDirty(RectTransform rect)
    {
        RectTransform? root = null;
        for (Transform? t = rect; t is RectTransform r; t = t.Parent)
        {
            if (IsControlled(r)) root = r;
            else if (r != rect) break;
        }
        if (root is not { isLayoutDirty: false }) return;
        root.isLayoutDirty = true;
        dirty.Add(root);

        static bool IsControlled(RectTransform r)
        {
            foreach (var c in r.Owner.components)
                if (c is ILayoutController && c.Enabled) return true;
            return false;
        }
    }

    internal static void SizeChanged(RectTransform r)
    {
        if (!r.isToBeTold)
        {
            r.isToBeTold = true;
            resized.Add(r);
        }
        // Changes made by a running layout lie below its root, and are still handled by it.
        if (!isApplying) MarkDirty(r);
    }

    /// <summary>Lays out this tree immediately, for code that needs positions in the frame in which something appears.</summary>
    public static void Rebuild(RectTransform root)
    {
        Arrange(root);
        TellSizes(root);
    }

    /// <summary>Lays out everything that has changed, immediately.</summary>
    public static void RebuildAll() => Step();

    internal static void Step()
    {
        Glyphs.MakeRoom();
        Canvas.FollowAll();
        for (int round = 0; round < MostRounds && dirty.Count + resized.Count > 0; round++)
        {
            (dirty, working) = (working, dirty);
            foreach (var r in working)
            {
                r.isLayoutDirty = false;
                if (r.IsAlive() && r.Owner.ActiveInHierarchy) Arrange(r);
            }
            working.Clear();
            TellSizes(null);
        }
    }

    static void Arrange(RectTransform root)
    {
        bool outer = isApplying;
        isApplying = true;
        for (int axis = 0; axis < 2; axis++)
        {
            Measure(root, axis);
            Apply(root, axis);
        }
        isApplying = outer;
    }

    static void Measure(RectTransform r, int axis)
    {
        foreach (var c in r.Children)
            if (c is RectTransform below && c.Owner.ActiveInHierarchy) Measure(below, axis);
        var components = r.Owner.components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not ILayoutElement e || !components[i].IsActiveAndEnabled) continue;
            try
            {
                if (axis == 0) e.CalculateLayoutInputHorizontal();
                else e.CalculateLayoutInputVertical();
            }
            catch (Exception x) { Diagnostics.Exception(x, components[i]); }
        }
        // The group around it may keep the size of its children, and measures them next.
        if (r.Owner.Get<ContentFitter>() is { IsActiveAndEnabled: true } fitter)
            try { fitter.Apply(axis); }
            catch (Exception x) { Diagnostics.Exception(x, fitter); }
    }

    static void Apply(RectTransform r, int axis)
    {
        // Fitters set the object's own size first; groups then place the children in it.
        for (int pass = 0; pass < 2; pass++)
        {
            var components = r.Owner.components;
            for (int i = 0; i < components.Count; i++)
            {
                if (components[i] is not ILayoutController l || l is ContentFitter != (pass == 0) || !components[i].IsActiveAndEnabled) continue;
                try
                {
                    if (axis == 0) l.SetLayoutHorizontal();
                    else l.SetLayoutVertical();
                }
                catch (Exception x) { Diagnostics.Exception(x, components[i]); }
            }
        }
        foreach (var c in r.Children)
            if (c is RectTransform below && c.Owner.ActiveInHierarchy) Apply(below, axis);
    }

    static void TellSizes(RectTransform? below)
    {
        // Callbacks may lay out a tree, which calls this method again, so indices must stay valid until the outermost call ends.
        tellings++;
        int at = 0;
        for (int round = 0; round < MostRounds; round++)
            for (int end = resized.Count; at < end; at++)
            {
                if (resized[at] is not { } r || below != null && !r.IsBelow(below)) continue;
                resized[at] = null;
                r.isToBeTold = false;
                Tell(r);
            }
        if (--tellings == 0) resized.RemoveAll(static r => r == null);
    }

    static void Tell(RectTransform r)
    {
        if (!r.IsAlive() || r.toldSize == r.Size || !r.Owner.ActiveInHierarchy) return;
        r.toldSize = r.Size;
        var components = r.Owner.components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is UiBehaviour { IsActiveAndEnabled: true } c)
                try { c.OnRectSizeChanged(); }
                catch (Exception x) { Diagnostics.Exception(x, c); }
    }

    /// <summary>The combined requests of all elements of an object.</summary>
    public static LayoutSize SizeOf(RectTransform r, int axis)
    {
        (float Value, int Rank) min = (0, int.MinValue), preferred = min, flexible = min;
        foreach (var c in r.Owner.components)
        {
            if (c is not ILayoutElement e || !c.IsActiveAndEnabled) continue;
            var (size, rank) = (e.SizeAlong(axis), e.LayoutPriority);
            Take(ref min, size.Min, rank);
            Take(ref preferred, size.Preferred, rank);
            Take(ref flexible, size.Flexible, rank);
        }
        return new(min.Value, MathF.Max(min.Value, preferred.Value), flexible.Value);

        static void Take(ref (float Value, int Rank) best, float value, int rank)
        {
            if (value < 0 || rank < best.Rank) return;
            best = (rank > best.Rank ? value : MathF.Max(best.Value, value), rank);
        }
    }

    [OnEngineStart]
    internal static void Reset()
    {
        dirty.Clear();
        resized.Clear();
        isApplying = false;
    }
}

/// <summary>Overrides the requests of the other elements of its object. Negative values override nothing.</summary>
public sealed class LayoutElement : UiBehaviour, ILayoutElement
{
    Vector2 min = new(-1), preferred = new(-1), flexible = new(-1);
    bool ignoreLayout;

    [Authored] public Vector2 Min { get => min; set => Set(ref min, value); }
    [Authored] public Vector2 Preferred { get => preferred; set => Set(ref preferred, value); }
    [Authored] public Vector2 Flexible { get => flexible; set => Set(ref flexible, value); }

    /// <summary>Whether the parent group leaves this object out of its layout.</summary>
    [Authored] public bool IgnoreLayout { get => ignoreLayout; set => Set(ref ignoreLayout, value); }

    [Authored] public int LayoutPriority { get; set; } = 1;

    public LayoutSize SizeAlong(int axis) => new(min[axis], preferred[axis], flexible[axis]);

    void Set<T>(ref T member, T value)
    {
        member = value;
        if (Owner?.Rect is { } r) Layout.MarkDirty(r);
    }

    protected internal override void OnEnabled() => Layout.MarkDirty(Rect);
    protected internal override void OnDisabled() => Layout.MarkDirty(Rect);
}

public enum Fit { Leave, Minimum, Preferred }

/// <summary>Resizes its object to fit the content.</summary>
public sealed class ContentFitter : UiBehaviour, ILayoutController
{
    Fit horizontal, vertical;

    [Authored] public Fit Horizontal { get => horizontal; set => Set(ref horizontal, value); }
    [Authored] public Fit Vertical { get => vertical; set => Set(ref vertical, value); }

    public void SetLayoutHorizontal() => Apply(0);
    public void SetLayoutVertical() => Apply(1);

    internal void Apply(int axis)
    {
        var fit = axis == 0 ? horizontal : vertical;
        if (fit == Fit.Leave) return;
        var size = Layout.SizeOf(Rect, axis);
        Rect.SetSizeAlong(axis, fit == Fit.Minimum ? size.Min : size.Preferred);
    }

    void Set(ref Fit member, Fit value)
    {
        member = value;
        if (Owner?.Rect is { } r) Layout.MarkDirty(r);
    }

    protected internal override void OnEnabled() => Layout.MarkDirty(Rect);
    protected internal override void OnDisabled() => Layout.MarkDirty(Rect);
}
