using System.Numerics;
using System.Runtime.InteropServices;

namespace Quorvel.Engine;

[Flags] public enum Axes { None = 0, Horizontal = 1, Vertical = 2, Both = 3 }

public enum BoxAlignment { UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight }

/// <summary>The base class of components that place their children.</summary>
public abstract class LayoutGroup : UiBehaviour, ILayoutElement, ILayoutController
{
    readonly List<RectTransform> children = [];
    readonly LayoutSize[] totals = new LayoutSize[2];
    Vector4 padding;
    BoxAlignment childAlignment;

    /// <summary>Left, top, right, bottom.</summary>
    [Authored] public Vector4 Padding { get => padding; set => Set(ref padding, value); }
    [Authored] public BoxAlignment ChildAlignment { get => childAlignment; set => Set(ref childAlignment, value); }

    /// <summary>The children included in the layout, in order. Collected by <see cref="CalculateLayoutInputHorizontal"/>.</summary>
    protected ReadOnlySpan<RectTransform> LayoutChildren => CollectionsMarshal.AsSpan(children);

    protected LayoutSize Total(int axis) => totals[axis];
    protected void SetTotal(int axis, LayoutSize total) => totals[axis] = total;

    /// <summary>From 0 (left or top) to 1 (right or bottom).</summary>
    protected float AlignmentAlong(int axis) => (axis == 0 ? (int)childAlignment % 3 : (int)childAlignment / 3) * 0.5f;

    protected float PaddingAlong(int axis) => axis == 0 ? padding.X + padding.Z : padding.Y + padding.W;

    /// <summary>Where the content starts along an axis, given its size and the alignment.</summary>
    protected float StartAlong(int axis, float content) =>
        (axis == 0 ? padding.X : padding.Y) + (Rect.Size[axis] - PaddingAlong(axis) - content) * AlignmentAlong(axis);

    public LayoutSize SizeAlong(int axis) => totals[axis];

    public virtual void CalculateLayoutInputHorizontal()
    {
        children.Clear();
        foreach (var c in Transform.Children)
            if (c is RectTransform r && c.Owner.ActiveInHierarchy && c.Owner.Get<LayoutElement>() is not { IgnoreLayout: true, Enabled: true }) children.Add(r);
    }

    public abstract void CalculateLayoutInputVertical();
    public abstract void SetLayoutHorizontal();
    public abstract void SetLayoutVertical();

    /// <param name="position">The distance from the group's left or upper edge to the child's.</param>
    /// <param name="size">Null keeps the child's size.</param>
    /// <param name="scale">The child's own scale, or 1 to ignore it.</param>
    protected static void Place(RectTransform child, int axis, float position, float? size = null, float scale = 1)
    {
        float length = size ?? child.Size[axis], pivot = child.Pivot[axis];
        if (axis == 0) child.PlaceAlong(0, 0, position + length * pivot * scale, length);
        else child.PlaceAlong(1, 1, -position - length * (1 - pivot) * scale, length);
    }

    protected void Set<T>(ref T member, T value)
    {
        if (EqualityComparer<T>.Default.Equals(member, value)) return;
        member = value;
        if (Owner?.Rect is { } r) Layout.MarkDirty(r);
    }

    protected internal override void OnEnabled() => Layout.MarkDirty(Rect);
    protected internal override void OnDisabled() => Layout.MarkDirty(Rect);
}

/// <summary>Places its children in a row or a column.</summary>
public abstract class LinearGroup(int along) : LayoutGroup
{
    float spacing;
    Axes controlSize, forceExpand, useChildScale;

    [Authored] public float Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>The axes along which children get the size that they request. Along the others, they keep theirs.</summary>
    [Authored] public Axes ControlSize { get => controlSize; set => Set(ref controlSize, value); }

    /// <summary>The axes along which every child gets a share of the surplus.</summary>
    [Authored] public Axes ForceExpand { get => forceExpand; set => Set(ref forceExpand, value); }

    /// <summary>The axes along which the children's scale is taken into account.</summary>
    [Authored] public Axes UseChildScale { get => useChildScale; set => Set(ref useChildScale, value); }

    static bool Has(Axes axes, int axis) => ((int)axes >> axis & 1) != 0;

    /// <summary>The size that a child requests in this group.</summary>
    protected LayoutSize ChildSize(RectTransform child, int axis)
    {
        var size = Has(controlSize, axis) ? Layout.SizeOf(child, axis) : new(child.Size[axis], child.Size[axis]);
        return Has(forceExpand, axis) ? size with { Flexible = MathF.Max(size.Flexible, 1) } : size;
    }

    protected float ScaleOf(RectTransform child, int axis) => !Has(useChildScale, axis) ? 1 : axis == 0 ? child.LocalScale.X : child.LocalScale.Y;

    /// <summary>Adds up the children's requests.</summary>
    protected void Measure(int axis)
    {
        float around = PaddingAlong(axis), min = 0, preferred = 0, flexible = 0;
        foreach (var c in LayoutChildren)
        {
            var (size, scale) = (ChildSize(c, axis), ScaleOf(c, axis));
            if (axis == along)
            {
                min += size.Min * scale + spacing;
                preferred += size.Preferred * scale + spacing;
                flexible += size.Flexible;
            }
            else
            {
                min = MathF.Max(min, size.Min * scale);
                preferred = MathF.Max(preferred, size.Preferred * scale);
                flexible = MathF.Max(flexible, size.Flexible);
            }
        }
        if (axis == along && LayoutChildren.Length > 0) around -= spacing;
        SetTotal(axis, new(min + around, MathF.Max(min, preferred) + around, flexible));
    }

    public override void CalculateLayoutInputHorizontal()
    {
        base.CalculateLayoutInputHorizontal();
        Measure(0);
    }

    public override void CalculateLayoutInputVertical() => Measure(1);
    public override void SetLayoutHorizontal() => Arrange(0);
    public override void SetLayoutVertical() => Arrange(1);

    void Arrange(int axis)
    {
        float room = Rect.Size[axis], alignment = AlignmentAlong(axis);
        if (axis != along)
        {
            float inner = room - PaddingAlong(axis);
            foreach (var c in LayoutChildren)
            {
                var (size, scale) = (ChildSize(c, axis), ScaleOf(c, axis));
                float length = MathF.Max(size.Min, MathF.Min(inner, size.Flexible > 0 ? room : size.Preferred));
                PlaceIn(c, axis, StartAlong(axis, length * scale), length, scale);
            }
            return;
        }

        var total = Total(axis);
        float surplus = room - total.Preferred, share = surplus > 0 && total.Flexible > 0 ? surplus / total.Flexible : 0;
        float reach = Maths.InverseLerp(total.Min, total.Preferred, room);
        float at = surplus > 0 && total.Flexible <= 0 ? StartAlong(axis, total.Preferred - PaddingAlong(axis)) : StartAlong(axis, room - PaddingAlong(axis));
        foreach (var c in LayoutChildren)
        {
            var (size, scale) = (ChildSize(c, axis), ScaleOf(c, axis));
            float length = size.Min + (size.Preferred - size.Min) * reach + size.Flexible * share;
            PlaceIn(c, axis, at, length, scale);
            at += length * scale + spacing;
        }

        void PlaceIn(RectTransform c, int axis, float position, float length, float scale)
        {
            if (Has(controlSize, axis)) Place(c, axis, position, length, scale);
            else Place(c, axis, position + (length - c.Size[axis]) * scale * alignment, null, scale);
        }
    }
}

public class HorizontalGroup() : LinearGroup(0);
public class VerticalGroup() : LinearGroup(1);

public enum GridCorner { UpperLeft, UpperRight, LowerLeft, LowerRight }
public enum GridConstraint { Flexible, FixedColumns, FixedRows }

/// <summary>Places its children in cells of equal size.</summary>
public sealed class GridGroup : LayoutGroup
{
    Vector2 cellSize = new(100), spacing;
    GridCorner startCorner;
    Axes startAxis = Axes.Horizontal;
    GridConstraint constraint;
    int constraintCount = 2;
    bool alignLastLine;

    [Authored] public Vector2 CellSize { get => cellSize; set => Set(ref cellSize, value); }
    [Authored] public Vector2 Spacing { get => spacing; set => Set(ref spacing, value); }
    [Authored] public GridCorner StartCorner { get => startCorner; set => Set(ref startCorner, value); }

    /// <summary>The axis along which cells are filled first.</summary>
    [Authored] public Axes StartAxis { get => startAxis; set => Set(ref startAxis, value); }
    [Authored] public GridConstraint Constraint { get => constraint; set => Set(ref constraint, value); }
    [Authored] public int ConstraintCount { get => constraintCount; set => Set(ref constraintCount, Math.Max(1, value)); }

    /// <summary>Whether an incomplete last row or column follows <see cref="LayoutGroup.ChildAlignment"/> instead of starting at the first cell.</summary>
    [Authored] public bool AlignLastLine { get => alignLastLine; set => Set(ref alignLastLine, value); }

    int Count => LayoutChildren.Length;
    static int RoundUp(int a, int b) => (a + b - 1) / b;

    public override void CalculateLayoutInputHorizontal()
    {
        base.CalculateLayoutInputHorizontal();
        var (min, preferred) = constraint switch
        {
            GridConstraint.FixedColumns => (constraintCount, constraintCount),
            GridConstraint.FixedRows => (RoundUp(Count, constraintCount), RoundUp(Count, constraintCount)),
            _ => (1, (int)MathF.Ceiling(MathF.Sqrt(Count)))
        };
        SetTotal(0, new(Length(0, min) + PaddingAlong(0), Length(0, preferred) + PaddingAlong(0)));
    }

    public override void CalculateLayoutInputVertical()
    {
        int rows = constraint == GridConstraint.FixedRows ? constraintCount : RoundUp(Count, constraint == GridConstraint.FixedColumns ? constraintCount : Fitting(0));
        float height = Length(1, rows) + PaddingAlong(1);
        SetTotal(1, new(height, height));
    }

    float Length(int axis, int cells) => MathF.Max(0, cells * (cellSize[axis] + spacing[axis]) - spacing[axis]);

    /// <summary>The number of cells that fit along an axis. The extra 0.001 prevents a rounding error from costing one when the size was computed from the cells.</summary>
    int Fitting(int axis) => Math.Max(1, (int)((Rect.Size[axis] - PaddingAlong(axis) + spacing[axis] + 0.001f) / (cellSize[axis] + spacing[axis])));

    public override void SetLayoutHorizontal() => Arrange(0);
    public override void SetLayoutVertical() => Arrange(1);

    void Arrange(int axis)
    {
        bool byRows = startAxis != Axes.Vertical;
        int line = constraint switch
        {
            GridConstraint.FixedColumns => byRows ? constraintCount : RoundUp(Count, constraintCount),
            GridConstraint.FixedRows => byRows ? RoundUp(Count, constraintCount) : constraintCount,
            _ => Fitting(byRows ? 0 : 1)
        };
        line = Math.Clamp(line, 1, Math.Max(1, Count));
        int lines = RoundUp(Count, line), cells = axis == 0 == byRows ? line : lines;
        bool reverse = axis == 0 ? startCorner is GridCorner.UpperRight or GridCorner.LowerRight : startCorner >= GridCorner.LowerLeft;
        int lastLine = alignLastLine && axis == 0 == byRows ? (lines - 1) * line : Count;
        float start = StartAlong(axis, Length(axis, cells));
        for (int i = 0; i < Count; i++)
        {
            if (i == lastLine)
            {
                cells = Count - lastLine;
                start = StartAlong(axis, Length(axis, cells));
            }
            int cell = axis == 0 == byRows ? i % line : i / line;
            if (reverse) cell = cells - 1 - cell;
            Place(LayoutChildren[i], axis, start + cell * (cellSize[axis] + spacing[axis]), cellSize[axis]);
        }
    }
}
