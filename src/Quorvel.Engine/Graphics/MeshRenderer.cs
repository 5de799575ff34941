using System.Numerics;

namespace Quorvel.Engine;

/// <summary>Any flat mesh in the world; without one, a plain rectangle.</summary>
public sealed class MeshRenderer : Renderer
{
    MeshBuffer? plain;

    public MeshBuffer? Mesh { get; set; }

    /// <summary>The size of the rectangle that is drawn without a <see cref="Mesh"/>.</summary>
    [Authored] public Vector2 Size { get; set; } = Vector2.One;
    [Authored] public Color Color { get; set; } = Color.White;
    public Texture? Texture { get; set; }

    public override RectF Bounds => ToWorld(Mesh?.Bounds ?? Plain);

    RectF Plain => new(-Size.X / 2, -Size.Y / 2, Size.X, Size.Y);

    private protected override void Draw(DrawList list) =>
        list.Add(Mesh ?? Rectangle(), Texture ?? Texture.White, Transform.LocalToWorld, Color, default, SharedMaterial);

    MeshBuffer Rectangle()
    {
        plain ??= new();
        plain.Clear();
        plain.AddQuad(Plain, new(0, 0, 1, 1), Color.White);
        return plain;
    }
}
