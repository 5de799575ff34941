using System.Numerics;

namespace Quorvel.Engine;

/// <summary>What an element asks for along one axis. A negative value says nothing.</summary>
public readonly record struct LayoutSize(float Min, float Preferred, float Flexible = 0);

/// <summary>A component that knows how much room its object wants.</summary>
public interface ILayoutElement
{
    /// <summary>The children have been measured before.</summary>
    void CalculateLayoutInputHorizontal() { }

    /// <summary>The width is final by now, so heights may depend on it.</summary>
    void CalculateLayoutInputVertical() { }

    /// <param name="axis">0: width, 1: height.</param>
    LayoutSize SizeAlong(int axis);

    /// <summary>The highest that says something wins; among equals the larger value.</summary>
    int LayoutPriority => 0;
}

/// <summary>A component that places children, or sizes its own object. Parents are done before their children.</summary>
public interface ILayoutController
{
    void SetLayoutHorizontal();
    void SetLayoutVertical();
}

/// <summary>Places what groups and fitters control, once a frame and only where something has changed.</summary>
public static class Layout
{
    /// <summary>A hook may change sizes again; two that never agree must not hold up the frame.</summary>
    const int MostRounds = 8;

    static List<RectTransform> dirty = [], working = [];
    /// <summary>Null where one has been told.</summary>
    static readonly List<RectTransform?> resized = [];
    static int tellings;
    static bool isApplying;

    /// <summary>Something that the layout of this rectangle, or of the groups around it, depends on has changed.</summary>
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
        // What a running layout changes lies below its root, where it still comes by.
        if (!isApplying) MarkDirty(r);
    }

    /// <summary>Lays out this tree now: whoever needs positions in the frame in which something appears.</summary>
    public static void Rebuild(RectTransform root)
    {
        Arrange(root);
        TellSizes(root);
    }

    /// <summary>Lays out everything that has changed now.</summary>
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
    }

    static void Apply(RectTransform r, int axis)
    {
        // First the own size, then the places of the children in it.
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
        // Whoever is told may lay out a tree, which tells others: nobody changes places before all are done.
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

    /// <summary>What the elements of an object ask for together.</summary>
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

/// <summary>Overrides what the other elements of its object ask for. Negative: leave as it is.</summary>
public sealed class LayoutElement : UiBehaviour, ILayoutElement
{
    Vector2 min = new(-1), preferred = new(-1), flexible = new(-1);
    bool ignoreLayout;

    [Authored] public Vector2 Min { get => min; set => Set(ref min, value); }
    [Authored] public Vector2 Preferred { get => preferred; set => Set(ref preferred, value); }
    [Authored] public Vector2 Flexible { get => flexible; set => Set(ref flexible, value); }

    /// <summary>The group above leaves this object where it is.</summary>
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

/// <summary>Makes its object as large as its content wants.</summary>
public sealed class ContentFitter : UiBehaviour, ILayoutController
{
    Fit horizontal, vertical;

    [Authored] public Fit Horizontal { get => horizontal; set => Set(ref horizontal, value); }
    [Authored] public Fit Vertical { get => vertical; set => Set(ref vertical, value); }

    public void SetLayoutHorizontal() => Apply(0, horizontal);
    public void SetLayoutVertical() => Apply(1, vertical);

    void Apply(int axis, Fit fit)
    {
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
