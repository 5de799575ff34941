using System.Numerics;
using System.Runtime.InteropServices;

namespace Quorvel.Engine;

/// <summary>A ribbon along the recent path of its object.</summary>
public sealed class TrailRenderer : RibbonRenderer
{
    readonly List<Vector2> points = [];
    readonly List<float> ages = [];

    /// <summary>Seconds for which each point of the path remains.</summary>
    [Authored] public float Time { get; set; } = 0.5f;

    /// <summary>The distance between points, in world units; shorter moves only stretch the newest segment.</summary>
    [Authored] public float MinDistance { get; set; } = 0.05f;

    public override RectF Bounds => Around(CollectionsMarshal.AsSpan(points));

    /// <summary>Forgets the path. Call it after a jump, or the trail connects both places.</summary>
    public void Clear()
    {
        points.Clear();
        ages.Clear();
    }

    /// <summary>Removes expired points and adds the object's position as the newest, which comes first.</summary>
    internal void Advance(float dt)
    {
        for (int i = 0; i < ages.Count; i++) ages[i] += dt;
        int living = ages.Count;
        while (living > 0 && ages[living - 1] > Time) living--;
        points.RemoveRange(living, points.Count - living);
        ages.RemoveRange(living, ages.Count - living);

        var position = Transform.Position;
        var now = new Vector2(position.X, position.Y);
        if (points.Count < 2 || Vector2.Distance(points[1], now) >= MinDistance)
        {
            points.Insert(0, now);
            ages.Insert(0, 0);
        }
        else (points[0], ages[0]) = (now, 0);
    }

    private protected override void Draw(DrawList list) => Draw(list, CollectionsMarshal.AsSpan(points), Matrix4x4.Identity);

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        ParticleSystems.Add(this);
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        ParticleSystems.Remove(this);
        Clear();
    }
}
