using System.Numerics;
using System.Runtime.InteropServices;

namespace Quorvel.Engine;

/// <summary>Cuts a flat, convex piece of a mesh along straight lines, without distorting its texture or colours. Main thread only.</summary>
static class MeshCutter
{
    static List<MeshVertex> piece = [], rest = [];

    internal static void Begin(ReadOnlySpan<MeshVertex> corners)
    {
        piece.Clear();
        piece.AddRange(corners);
    }

    /// <summary>Keeps the part on the side of the line that <paramref name="keep"/> points to.</summary>
    internal static void Cut(Vector2 through, Vector2 keep)
    {
        rest.Clear();
        for (int i = 0; i < piece.Count; i++)
        {
            var (a, b) = (piece[i], piece[(i + 1) % piece.Count]);
            float da = Vector2.Dot(a.Position - through, keep), db = Vector2.Dot(b.Position - through, keep);
            if (da >= 0) rest.Add(a);
            if (da >= 0 == db >= 0) continue;
            float t = da / (da - db);
            rest.Add(new() { Position = Vector2.Lerp(a.Position, b.Position, t), Uv = Vector2.Lerp(a.Uv, b.Uv, t), Color = Color.Lerp(a.Color, b.Color, t) });
        }
        (piece, rest) = (rest, piece);
    }

    internal static Span<MeshVertex> Corners => CollectionsMarshal.AsSpan(piece);

    internal static void AddTo(MeshBuffer b)
    {
        int first = b.Vertices.Count;
        b.Vertices.AddRange(CollectionsMarshal.AsSpan(piece));
        for (int i = 2; i < piece.Count; i++)
        {
            b.Triangles.Add((ushort)first);
            b.Triangles.Add((ushort)(first + i - 1));
            b.Triangles.Add((ushort)(first + i));
        }
    }
}
