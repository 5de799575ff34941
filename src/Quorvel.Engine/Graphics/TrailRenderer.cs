using System.Numerics;
using System.Runtime.InteropServices;

namespace Quorvel.Engine;

/// <summary>The way that its object has come, fading behind it.</summary>
public sealed class TrailRenderer : RibbonRenderer
{
    readonly List<Vector2> points = [];
    readonly List<float> ages = [];

    /// <summary>Seconds that a piece of the way can be seen.</summary>
    [Authored] public float Time { get; set; } = 0.5f;

    /// <summary>Shorter moves only pull the last piece.</summary>
    [Authored] public float MinDistance { get; set; } = 0.05f;

    public override RectF Bounds => Around(CollectionsMarshal.AsSpan(points));

    /// <summary>Forgets the way. After a jump, this keeps both places from being joined.</summary>
    public void Clear()
    {
        points.Clear();
        ages.Clear();
    }

    /// <summary>The newest point comes first, and is always where the object is.</summary>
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
