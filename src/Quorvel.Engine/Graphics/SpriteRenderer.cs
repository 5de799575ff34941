using System.Numerics;

namespace Quorvel.Engine;

/// <summary>Shows a sprite in the world, around its pivot.</summary>
public sealed class SpriteRenderer : Renderer
{
    [Authored] public Sprite? Sprite { get; set; }
    [Authored] public Color Color { get; set; } = Color.White;
    [Authored] public bool FlipX { get; set; }
    [Authored] public bool FlipY { get; set; }

    /// <summary>Grey, darken, flat colour and light, for this one picture.</summary>
    public Effects Effects { get; set; }

    public override RectF Bounds => Sprite is { } s ? ToWorld(FlipX || FlipY ? Around(s.Quad) : s.Quad) : ToWorld(default);

    private protected override void Draw(DrawList list)
    {
        if (Sprite is not { } sprite) return;
        if (!FlipX && !FlipY) { list.Add(sprite, Transform.LocalToWorld, Color, Effects, SharedMaterial); return; }
        var flip = Matrix4x4.CreateScale(FlipX ? -1 : 1, FlipY ? -1 : 1, 1);
        list.Add(sprite, flip * Transform.LocalToWorld, Color, Effects, SharedMaterial);
    }

    /// <summary>Large enough for the mirrored picture too.</summary>
    static RectF Around(in RectF r)
    {
        float x = MathF.Max(MathF.Abs(r.X), MathF.Abs(r.XMax)), y = MathF.Max(MathF.Abs(r.Y), MathF.Abs(r.YMax));
        return new(-x, -y, x * 2, y * 2);
    }
}
