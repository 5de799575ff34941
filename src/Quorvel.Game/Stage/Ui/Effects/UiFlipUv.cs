using System.Runtime.InteropServices;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Mirrors the graphic on the same object in place.</summary>
public sealed class UiFlipUv : UiBehaviour, IMeshModifier
{
    [Authored] bool horizontal;
    [Authored] bool vertical;

    public void Modify(MeshBuffer mesh)
    {
        var vertices = CollectionsMarshal.AsSpan(mesh.Vertices);
        if (vertices.IsEmpty)
            return;
        var (min, max) = (vertices[0].Position, vertices[0].Position);
        foreach (ref readonly var vertex in vertices)
        {
            min = System.Numerics.Vector2.Min(min, vertex.Position);
            max = System.Numerics.Vector2.Max(max, vertex.Position);
        }
        foreach (ref var vertex in vertices)
        {
            if (horizontal)
                vertex.Position.X = min.X + max.X - vertex.Position.X;
            if (vertical)
                vertex.Position.Y = min.Y + max.Y - vertex.Position.Y;
        }
    }

    protected override void OnEnabled() => Get<Graphic>()?.MarkDirty();
    protected override void OnDisabled() => Get<Graphic>()?.MarkDirty();
}
