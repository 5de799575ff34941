using System.Numerics;

namespace Quorvel.Engine;

/// <summary>A rectangle placed by anchors in the rectangle of its parent.</summary>
public sealed class RectTransform : Transform
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), anchoredPosition, sizeDelta;
    float depth;

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }
    public Vector2 AnchoredPosition { get => anchoredPosition; set => Set(ref anchoredPosition, value); }
    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value); }

    public Vector2 OffsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set
        {
            var change = value - OffsetMin;
            sizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - pivot);
        }
    }

    public Vector2 OffsetMax
    {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set
        {
            var change = value - OffsetMax;
            sizeDelta += change;
            AnchoredPosition += change * pivot;
        }
    }

    RectF ParentRect => Parent is RectTransform p ? p.Rect : default;

    /// <summary>Relative to the own pivot.</summary>
    public RectF Rect
    {
        get
        {
            var size = (anchorMax - anchorMin) * ParentRect.Size + sizeDelta;
            return new(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);
        }
    }

    Vector2 AnchorPoint
    {
        get
        {
            var p = ParentRect;
            return p.Min + p.Size * (anchorMin + (anchorMax - anchorMin) * pivot);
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

    /// <param name="axis">0: width, 1: height.</param>
    public void SetSizeAlong(int axis, float size)
    {
        var parentSize = ParentRect.Size;
        SizeDelta = axis == 0
            ? sizeDelta with { X = size - parentSize.X * (anchorMax.X - anchorMin.X) }
            : sizeDelta with { Y = size - parentSize.Y * (anchorMax.Y - anchorMin.Y) };
    }

    void Set(ref Vector2 member, Vector2 value)
    {
        ThrowIfDestroyed();
        if (member == value) return;
        member = value;
        Invalidate();
        Layout.MarkDirty(this);
    }

    internal override void OnChildrenChanged() => Layout.MarkDirty(this);
}
