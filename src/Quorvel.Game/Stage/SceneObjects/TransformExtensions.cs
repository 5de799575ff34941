using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.SceneObjects;

public enum RectVisibility
{
    None = 0,
    Inside = 1,
    Partial = 2,
    Outside = 3,
}

public static class TransformExtensions
{
    public static Vector2 PositionXZ(this Transform transform) => new(transform.Position.X, transform.Position.Z);

    /// <summary>The children, including any added during the enumeration. For queries; plain loops should use the allocation-free <see cref="Transform.Children"/>.</summary>
    public static IEnumerable<Transform> GetChildren(this Transform transform)
    {
        for (int i = 0; i < transform.ChildCount; i++)
            yield return transform.GetChild(i);
    }

    /// <exception cref="InvalidCastException">The transform is not a <see cref="RectTransform"/>.</exception>
    public static RectTransform? GetRectTransform(this Transform? transform) => (RectTransform?)transform;

    /// <summary>Only correct for rectangles that are not rotated.</summary>
    public static RectF GetWorldRect(this RectTransform rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        var scale = rect.LossyScale;
        return new(corners[0].X, corners[0].Y, scale.X * rect.Size.X, scale.Y * rect.Size.Y);
    }

    public static RectVisibility IsVisibleInRect(this RectTransform target, RectTransform enclosing) =>
        target.GetWorldRect().IsVisibleInRect(enclosing.GetWorldRect());

    /// <summary>Tests only two opposite corners, so a target that extends beyond the enclosing rectangle on all sides counts as outside.</summary>
    public static RectVisibility IsVisibleInRect(this RectF target, RectF enclosing) =>
        (enclosing.Contains(target.Min), enclosing.Contains(target.Max)) switch
        {
            (true, true) => RectVisibility.Inside,
            (false, false) => RectVisibility.Outside,
            _ => RectVisibility.Partial,
        };

    /// <summary>Shifts something that appears beside a finger or a figure, so that the edge of the view does not cut it off.</summary>
    /// <param name="middle">Its desired centre, in the local space of the view.</param>
    /// <returns>The nearest centre at which its full width is in view.</returns>
    public static float KeepInView(this RectTransform view, float middle, float width)
    {
        const float Margin = 12;
        float center = view.Rect.Center.X, room = MathF.Max(0, (view.Size.X - width) / 2 - Margin);
        return Math.Clamp(middle, center - room, center + room);
    }

    /// <summary>Centres a foldout on a smaller tile, but keeps it inside its parent. Meant to be called every frame, as the window may be resized.</summary>
    public static void MoveOver(this RectTransform foldout, RectTransform tile)
    {
        const float Margin = 16;
        foldout.Position = tile.TransformPoint(new(tile.Rect.Center, 0));
        var (view, place) = (foldout.Parent.GetRectTransform()!, foldout.LocalPosition);
        float lowest = view.Rect.Y + foldout.Size.Y / 2 + Margin, highest = view.Rect.YMax - foldout.Size.Y / 2 - Margin;
        foldout.LocalPosition = new(view.KeepInView(place.X, foldout.Size.X + Margin), Math.Clamp(place.Y, lowest, MathF.Max(lowest, highest)), 0);
    }

    /// <summary>Searches for a name breadth first, starting with the transform itself.</summary>
    public static Transform? FindDeep(this Transform transform, string name)
    {
        var waiting = new Queue<Transform>([transform]);
        while (waiting.TryDequeue(out var next))
        {
            if (next.Owner.Name == name)
                return next;
            foreach (var child in next.Children)
                waiting.Enqueue(child);
        }
        return null;
    }

    /// <summary>The children are destroyed at the end of the frame.</summary>
    public static void RemoveAllChildren(this Transform transform)
    {
        foreach (var child in transform.Children)
            EngineObject.Destroy(child.Owner);
    }
}
