using System.Numerics;

namespace Quorvel.Engine;

public enum HitShape { Box, Circle }

/// <summary>The touchable area of an object in the world.</summary>
public sealed class HitArea : Component
{
    [Authored] public HitShape Shape { get; set; }

    /// <summary>Width and height. The diameter of a circle is the width.</summary>
    [Authored] public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>The position of the centre, relative to the object.</summary>
    [Authored] public Vector2 Offset { get; set; }

    public Vector3 Center => Transform.TransformPoint(new(Offset, 0));

    /// <summary>The distance at which the ray enters the area: 0 if it starts inside, null if it misses.</summary>
    internal float? Enter(Vector2 origin, Vector2 direction)
    {
        // In the object's coordinates, a rotated and scaled box is axis-aligned. Distances remain those of the given ray, since its direction is scaled as well.
        var o = ToLocal(origin) - Offset;
        var d = ToLocal(origin + direction) - Offset - o;
        return Shape == HitShape.Circle ? EnterCircle(o, d, Size.X / 2) : EnterBox(o, d, Size / 2);
    }

    Vector2 ToLocal(Vector2 world)
    {
        var p = Transform.InverseTransformPoint(new(world, Transform.Position.Z));
        return new(p.X, p.Y);
    }

    static float? EnterCircle(Vector2 o, Vector2 d, float radius)
    {
        float c = o.LengthSquared() - radius * radius;
        if (c <= 0) return 0;
        float a = d.LengthSquared(), b = Vector2.Dot(o, d), root = b * b - a * c;
        return a > 0 && b < 0 && root >= 0 ? (-b - MathF.Sqrt(root)) / a : null;
    }

    static float? EnterBox(Vector2 o, Vector2 d, Vector2 half)
    {
        float enter = 0, leave = float.PositiveInfinity;
        for (int axis = 0; axis < 2; axis++)
        {
            if (d[axis] == 0)
            {
                if (MathF.Abs(o[axis]) > half[axis]) return null;
                continue;
            }
            float a = (-half[axis] - o[axis]) / d[axis], b = (half[axis] - o[axis]) / d[axis];
            enter = MathF.Max(enter, MathF.Min(a, b));
            leave = MathF.Min(leave, MathF.Max(a, b));
        }
        return enter <= leave ? enter : null;
    }

    protected internal override void OnEnabled() => HitAreas.Add(this);
    protected internal override void OnDisabled() => HitAreas.Remove(this);
}

/// <param name="Point">In world coordinates.</param>
public readonly record struct AreaHit(HitArea Area, Vector3 Point, float Distance)
{
    public SceneObject Object => Area.Owner;
}

/// <summary>Finds the hit areas that a ray or a touch hits.</summary>
public static class HitAreas
{
    /// <summary>Newest last.</summary>
    static readonly List<HitArea> all = [];

    internal static void Add(HitArea a) => all.Add(a);
    internal static void Remove(HitArea a) => all.Remove(a);

    /// <summary>Finds the nearest area along the ray. Areas that contain the origin have distance 0; among equals, the newest wins.</summary>
    public static AreaHit? Cast(Vector2 origin, Vector2 direction, float distance = float.PositiveInfinity, int mask = -1)
    {
        direction = direction == default ? default : Vector2.Normalize(direction);
        AreaHit? best = null;
        for (int i = all.Count - 1; i >= 0; i--)
        {
            if ((1 << all[i].Owner.Layer & mask) == 0 || all[i].Enter(origin, direction) is not { } at || at > distance || best?.Distance <= at) continue;
            best = new(all[i], new(origin + direction * at, all[i].Transform.Position.Z), at);
        }
        return best;
    }

    /// <summary>Finds the area at a screen point.</summary>
    public static bool Pick(Camera camera, Vector2 screenPoint, int mask, out AreaHit hit)
    {
        var eye = camera.ScreenToWorld(new(screenPoint, 0));
        hit = Cast(new(eye.X, eye.Y), default, 0, mask) ?? default;
        return hit.Area != null;
    }

    [OnEngineStart]
    internal static void Reset() => all.Clear();
}
