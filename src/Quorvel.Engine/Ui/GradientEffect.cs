using System.Numerics;

namespace Quorvel.Engine;

/// <summary>Applies a linear colour gradient to the graphic on the same object.</summary>
public sealed class GradientEffect : UiBehaviour, IMeshModifier
{
    static readonly MeshBuffer source = new();
    static readonly List<float> cuts = [];
    readonly Gradient gradient = new();

    [Authored] public List<ColorKey> ColorKeys { get => gradient.ColorKeys; set => gradient.ColorKeys = value; }
    [Authored] public List<AlphaKey> AlphaKeys { get => gradient.AlphaKeys; set => gradient.AlphaKeys = value; }

    /// <summary>Degrees, counter-clockwise; at 0 the first colour is on the left.</summary>
    [Authored] public float Angle { get; set; }

    /// <summary>Must be called after changing the keys or the angle.</summary>
    public void MarkDirty() => Get<Graphic>()?.MarkDirty();

    public void Modify(MeshBuffer mesh)
    {
        var r = Rect.Rect;
        var (sin, cos) = MathF.SinCos(Angle * MathF.PI / 180);
        Vector2 along = new(cos, sin);
        float length = MathF.Abs(cos) * r.Width + MathF.Abs(sin) * r.Height;
        if (length <= 0) return;
        var start = r.Center - along * length / 2;

        // The GPU interpolates linearly between vertices, so there must be vertices at every key.
        cuts.Clear();
        foreach (var k in ColorKeys) AddCut(k.Time);
        foreach (var k in AlphaKeys) AddCut(k.Time);
        cuts.Sort();

        source.Clear();
        source.Vertices.AddRange(mesh.Vertices);
        source.Triangles.AddRange(mesh.Triangles);
        mesh.Clear();
        Span<MeshVertex> corners = stackalloc MeshVertex[3];
        for (int t = 0; t < source.Triangles.Count; t += 3)
            for (int i = 0; i <= cuts.Count; i++)
            {
                for (int k = 0; k < 3; k++) corners[k] = source.Vertices[source.Triangles[t + k]];
                MeshCutter.Begin(corners);
                if (i > 0) MeshCutter.Cut(start + along * length * cuts[i - 1], along);
                if (i < cuts.Count) MeshCutter.Cut(start + along * length * cuts[i], -along);
                foreach (ref var v in MeshCutter.Corners) v.Color *= gradient.Evaluate(Vector2.Dot(v.Position - start, along) / length);
                MeshCutter.AddTo(mesh);
            }

        static void AddCut(float at)
        {
            if (at is > 0 and < 1 && !cuts.Contains(at)) cuts.Add(at);
        }
    }

    protected internal override void OnEnabled() => MarkDirty();
    protected internal override void OnDisabled() => MarkDirty();
}
