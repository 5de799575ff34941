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
    /// <summary>Seen from above.</summary>
    public static Vector2 PositionXZ(this Transform transform) => new(transform.Position.X, transform.Position.Z);

    /// <summary>For queries; a plain walk takes <see cref="Transform.Children"/>, which costs no memory. Who joins meanwhile comes, too.</summary>
    public static IEnumerable<Transform> GetChildren(this Transform transform)
    {
        for (int i = 0; i < transform.ChildCount; i++)
            yield return transform.GetChild(i);
    }

    /// <exception cref="InvalidCastException">It is no rectangle.</exception>
    public static RectTransform? GetRectTransform(this Transform? transform) => (RectTransform?)transform;

    /// <summary>Of a rectangle that is not turned.</summary>
    public static RectF GetWorldRect(this RectTransform rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        var scale = rect.LossyScale;
        return new(corners[0].X, corners[0].Y, scale.X * rect.Size.X, scale.Y * rect.Size.Y);
    }

    public static RectVisibility IsVisibleInRect(this RectTransform target, RectTransform enclosing) =>
        target.GetWorldRect().IsVisibleInRect(enclosing.GetWorldRect());

    /// <summary>Only two opposite corners count: what is larger than the enclosing rectangle on all sides is outside.</summary>
    public static RectVisibility IsVisibleInRect(this RectF target, RectF enclosing) =>
        (enclosing.Contains(target.Min), enclosing.Contains(target.Max)) switch
        {
            (true, true) => RectVisibility.Inside,
            (false, false) => RectVisibility.Outside,
            _ => RectVisibility.Partial,
        };

    /// <summary>For what appears beside a finger or a figure at the edge of the screen.</summary>
    /// <param name="middle">Where the middle of it would stand, in the space of the view.</param>
    /// <returns>The nearest place where nothing of its width is cut off.</returns>
    public static float KeepInView(this RectTransform view, float middle, float width)
    {
        const float Margin = 12;
        float center = view.Rect.Center.X, room = MathF.Max(0, (view.Size.X - width) / 2 - Margin);
        return Math.Clamp(middle, center - room, center + room);
    }

    /// <summary>
    /// For what unfolds over a tile and is larger: at the edges of its parent it gives way. Meant for every frame, as the window may get narrower meanwhile.
    /// </summary>
    public static void MoveOver(this RectTransform foldout, RectTransform tile)
    {
        const float Margin = 16;
        foldout.Position = tile.TransformPoint(new(tile.Rect.Center, 0));
        var (view, place) = (foldout.Parent.GetRectTransform()!, foldout.LocalPosition);
        float lowest = view.Rect.Y + foldout.Size.Y / 2 + Margin, highest = view.Rect.YMax - foldout.Size.Y / 2 - Margin;
        foldout.LocalPosition = new(view.KeepInView(place.X, foldout.Size.X + Margin), Math.Clamp(place.Y, lowest, MathF.Max(lowest, highest)), 0);
    }

    /// <summary>The nearest of that name: the transform itself, then its children, then theirs.</summary>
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

    /// <summary>At the end of the frame.</summary>
    public static void RemoveAllChildren(this Transform transform)
    {
        foreach (var child in transform.Children)
            EngineObject.Destroy(child.Owner);
    }
}
