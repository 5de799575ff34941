using System.Numerics;

namespace Quorvel.Engine;

/// <summary>Shows a sprite in the world, around its pivot.</summary>
public sealed class SpriteRenderer : Renderer
{
    MeshBuffer? sliced;
    (Sprite, Vector2) slicedFor;

    [Authored] public Sprite? Sprite { get; set; }
    [Authored] public Color Color { get; set; } = Color.White;
    [Authored] public bool FlipX { get; set; }
    [Authored] public bool FlipY { get; set; }

    /// <summary>The world units to fill, with unstretched borders; 0: the sprite's own size.</summary>
    [Authored] public Vector2 Size { get; set; }

    /// <summary>Grey, darken, flat colour and light, for this renderer only.</summary>
    public Effects Effects { get; set; }

    public override RectF Bounds
    {
        get
        {
            if (Sprite is not { } s) return ToWorld(default);
            var box = Size == default ? s.Quad : Filled(s);
            return ToWorld(FlipX || FlipY ? Around(box) : box);
        }
    }

    private protected override void Draw(DrawList list)
    {
        if (Sprite is not { } sprite) return;
        var place = Transform.LocalToWorld;
        if (FlipX || FlipY) place = Matrix4x4.CreateScale(FlipX ? -1 : 1, FlipY ? -1 : 1, 1) * place;
        if (Size == default) list.Add(sprite, place, Color, Effects, SharedMaterial);
        else list.Add(Slice(sprite), sprite.Texture, place, Color, Effects, SharedMaterial);
    }

    MeshBuffer Slice(Sprite sprite)
    {
        if (sliced != null && slicedFor == (sprite, Size)) return sliced;
        sliced ??= new();
        sliced.Clear();
        sliced.AddSliced(sprite, Filled(sprite), 1 / sprite.PixelsPerUnit);
        slicedFor = (sprite, Size);
        return sliced;
    }

    RectF Filled(Sprite sprite) => new(-sprite.Pivot.X * Size.X, -sprite.Pivot.Y * Size.Y, Size.X, Size.Y);

    /// <summary>Large enough for the flipped sprite too.</summary>
    static RectF Around(in RectF r)
    {
        float x = MathF.Max(MathF.Abs(r.X), MathF.Abs(r.XMax)), y = MathF.Max(MathF.Abs(r.Y), MathF.Abs(r.YMax));
        return new(-x, -y, x * 2, y * 2);
    }
}
