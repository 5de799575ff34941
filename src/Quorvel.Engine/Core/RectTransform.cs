using System.Numerics;

namespace Quorvel.Engine;

/// <summary>A rectangle that is positioned by anchors in its parent's rectangle.</summary>
public sealed class RectTransform : Transform
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), anchoredPosition, sizeDelta, size;
    float depth;
    bool sizeValid;

    /// <summary>The canvas component of the same object.</summary>
    internal Canvas? canvas;

    /// <summary>The size last reported to the components.</summary>
    internal Vector2 toldSize = new(float.NaN);
    internal bool isToBeTold, isLayoutDirty;

    [Authored] public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value, resizes: true); }
    [Authored] public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value, resizes: true); }
    [Authored] public Vector2 Pivot { get => pivot; set => Set(ref pivot, value, resizes: false); }
    [Authored] public Vector2 AnchoredPosition { get => anchoredPosition; set => Set(ref anchoredPosition, value, resizes: false); }
    [Authored] public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value, resizes: true); }

    public Vector2 OffsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set
        {
            var change = value - OffsetMin;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - pivot);
        }
    }

    public Vector2 OffsetMax
    {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set
        {
            var change = value - OffsetMax;
            SizeDelta += change;
            AnchoredPosition += change * pivot;
        }
    }

    /// <summary>In local coordinates, so relative to the pivot.</summary>
    public RectF Rect
    {
        get
        {
            var s = Size;
            return new(-pivot.X * s.X, -pivot.Y * s.Y, s.X, s.Y);
        }
    }

    public Vector2 Size
    {
        get
        {
            if (!sizeValid)
            {
                size = (anchorMax - anchorMin) * ParentRect.Size + sizeDelta;
                sizeValid = true;
            }
            return size;
        }
    }

    RectF ParentRect => Parent is RectTransform p ? p.Rect : default;

    Vector2 AnchorPoint
    {
        get
        {
            if (Parent is not RectTransform p) return default;
            var r = p.Rect;
            return r.Min + r.Size * (anchorMin + (anchorMax - anchorMin) * pivot);
        }
    }

    public override Vector3 LocalPosition
    {
        get => new(AnchorPoint + anchoredPosition, depth);
        set
        {
            depth = value.Z;
            anchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint;
            Invalidate();
        }
    }

    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var r = Rect;
        corners[0] = TransformPoint(new(r.X, r.Y, 0));
        corners[1] = TransformPoint(new(r.X, r.YMax, 0));
        corners[2] = TransformPoint(new(r.XMax, r.YMax, 0));
        corners[3] = TransformPoint(new(r.XMax, r.Y, 0));
    }

    /// <summary>The axis-aligned bounding box in world space.</summary>
    internal RectF WorldBox() => Maths.BoxOf(Rect, LocalToWorld);

    internal bool Covers(Vector3 worldPoint)
    {
        var p = InverseTransformPoint(worldPoint);
        return Rect.Contains(new(p.X, p.Y));
    }

    /// <param name="axis">0: width, 1: height.</param>
    public void SetSizeAlong(int axis, float size)
    {
        float rest = size - ParentRect.Size[axis] * (anchorMax[axis] - anchorMin[axis]);
        SizeDelta = axis == 0 ? sizeDelta with { X = rest } : sizeDelta with { Y = rest };
    }

    /// <summary>Applies a layout's anchor, position and size along one axis as a single change.</summary>
    internal void PlaceAlong(int axis, float anchor, float position, float newSize)
    {
        if (anchorMin[axis] == anchor && anchorMax[axis] == anchor && anchoredPosition[axis] == position && sizeDelta[axis] == newSize)
            return;
        bool resizes = Size[axis] != newSize;
        anchorMin[axis] = anchorMax[axis] = anchor;
        anchoredPosition[axis] = position;
        sizeDelta[axis] = newSize;
        if (resizes) Resized();
        Invalidate();
    }

    void Set(ref Vector2 member, Vector2 value, bool resizes)
    {
        ThrowIfDestroyed();
        if (member == value) return;
        member = value;
        if (resizes) Resized();
        Invalidate();
    }

    /// <summary>Invalidates the size of this rectangle and of all that stretch with it.</summary>
    void Resized()
    {
        // The size hasn't been read since its last change, so neither have the sizes computed from it.
        if (!sizeValid) return;
        sizeValid = false;
        if (Owner.ActiveInHierarchy) Layout.SizeChanged(this);
        foreach (var c in Children)
            if (c is RectTransform r && r.anchorMin != r.anchorMax) r.Resized();
    }

    internal override void OnParentChanged()
    {
        if (anchorMin != anchorMax) Resized();
    }

    internal override void OnChildrenChanged()
    {
        Layout.MarkDirty(this);
        Canvas.OrderChanged(this);
    }

    protected internal override void OnEnabled() => Layout.SizeChanged(this);

    protected internal override void OnDisabled()
    {
        if (Parent is RectTransform p) Layout.MarkDirty(p);
    }
}
