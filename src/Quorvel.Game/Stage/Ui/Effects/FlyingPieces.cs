using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Confetti or stars that burst out of a point when enabled. All pieces share one mesh.</summary>
public sealed class FlyingPieces : Graphic
{
    /// <summary>Air resistance: the speed decays with exp(-Drag * seconds).</summary>
    const float Drag = 2.6f;

    [Authored] List<Color> colors = [Color.White];
    [Authored] int count = 24;
    [Authored] Vector2 size = new(18, 28);
    [Authored] float speed = 1800;
    [Authored] float gravity = 500;
    [Authored] float seconds = 2.4f;

    /// <summary>The largest angle from straight up, in degrees.</summary>
    [Authored] float spread = 180;

    float age;

    /// <summary>If null, the pieces are paper.</summary>
    [Authored] public Sprite? Sprite { get; set; }

    protected override Texture MainTexture => Sprite?.Texture ?? Texture.White;

    protected override void OnEnabled()
    {
        age = 0;
        base.OnEnabled();
    }

    protected override void OnUpdate(float dt)
    {
        if (age >= seconds)
            return;
        age += dt;
        MarkMeshDirty();
    }

    protected override void BuildMesh(MeshBuffer b)
    {
        if (age >= seconds)
            return;
        var uv = Sprite?.Uv ?? new(0, 0, 1, 1);
        float way = (1 - MathF.Exp(-Drag * age)) / Drag, left = Math.Clamp((seconds - age) / seconds * 3, 0, 1);
        for (int i = 0; i < count; i++)
        {
            // Each piece's random numbers follow from its index, so that no state needs to be kept between frames.
            float angle = (Chance(i, 1) - 0.5f) * 2 * spread * MathF.PI / 180, pace = speed * (0.35f + (0.65f * Chance(i, 2)));
            var center = (new Vector2(MathF.Sin(angle), MathF.Cos(angle)) * pace * way) - new Vector2(0, gravity * age * age / 2);
            var (sin, cos) = MathF.SinCos((Chance(i, 3) * MathF.Tau) + (age * (Chance(i, 4) - 0.5f) * 12));
            var half = size * (0.5f + (0.5f * Chance(i, 5))) * left / 2;
            // Paper flips over while it falls; sprites always face the viewer.
            if (Sprite is null)
                half.Y *= MathF.Abs(MathF.Cos(age * (3 + (5 * Chance(i, 6)))));
            Vector2 right = new Vector2(cos, sin) * half.X, up = new Vector2(-sin, cos) * half.Y;
            AddPiece(b, center, right, up, uv, colors[i % colors.Count]);
        }
    }

    static void AddPiece(MeshBuffer b, Vector2 center, Vector2 right, Vector2 up, Vector4 uv, Color color)
    {
        int first = b.Vertices.Count;
        b.Vertices.Add(new() { Position = center - right + up, Uv = new(uv.X, uv.Y), Color = color });
        b.Vertices.Add(new() { Position = center + right + up, Uv = new(uv.Z, uv.Y), Color = color });
        b.Vertices.Add(new() { Position = center + right - up, Uv = new(uv.Z, uv.W), Color = color });
        b.Vertices.Add(new() { Position = center - right - up, Uv = new(uv.X, uv.W), Color = color });
        foreach (int corner in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3])
            b.Triangles.Add((ushort)(first + corner));
    }

    static float Chance(int piece, int what) => Math.Abs(MathF.Sin((piece * 12.9898f) + (what * 78.233f)) * 43758.547f) % 1;
}
