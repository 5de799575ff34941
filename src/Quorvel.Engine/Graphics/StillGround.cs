using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Quorvel.Engine;

/// <summary>
/// Finds out how many of a frame's leading quads don't change. The ground and everything lying on it make up half of the pixels of a frame,
/// so the GPU keeps them as a single picture.
/// </summary>
sealed class StillGround
{
    /// <summary>Unchanged frames before the first picture is painted, and before a larger one replaces it.</summary>
    const int Patience = 8, MorePatience = 60;

    /// <summary>The share of the target that makes a quad large. Small quads on top are left out, as most of them only pause.</summary>
    const float LargePart = 0.004f;

    readonly List<DrawRun> runs = [];
    QuadVertex[] corners = [];
    Color behind;

    /// <summary>The number of leading quads that haven't changed since they were recorded.</summary>
    int same;
    int frames;

    /// <summary>The number of quads in the picture that the GPU has.</summary>
    int painted;

    /// <summary>The number of leading quads that belong in the picture.</summary>
    public int Count { get; private set; }

    /// <summary>The pixels that these quads cover.</summary>
    public RectInt Area { get; private set; }

    /// <param name="shown">All visible runs of the frame.</param>
    /// <returns>Whether the picture has to be painted again.</returns>
    public bool Follow(ReadOnlySpan<DrawRun> shown, ReadOnlySpan<QuadVertex> vertices, Color clear, in RectF target)
    {
        if (clear != behind) Renew();
        behind = clear;
        var now = shown.Length > 0 ? vertices[(shown[0].First * 4)..((shown[^1].First + shown[^1].Count) * 4)] : default;
        same = Math.Min(same, CountSame(shown, now));
        // All quads below the first changed one have been unchanged so far, so the picture can shrink at once.
        if (same < Count || ++frames >= (Count == 0 ? Patience : MorePatience))
        {
            Measure(shown, now, target);
            (same, frames) = (now.Length / 4, 0);
            if (corners.Length < now.Length) corners = new QuadVertex[now.Length * 2];
            now.CopyTo(corners);
            runs.Clear();
            runs.AddRange(shown);
        }
        bool isNew = Count > 0 && Count != painted;
        painted = Count;
        return isNew;
    }

    /// <summary>Has the picture painted again, as its textures may have changed.</summary>
    public void Renew() => painted = 0;

    int CountSame(ReadOnlySpan<DrawRun> shown, ReadOnlySpan<QuadVertex> now)
    {
        int end = 0;
        for (int i = 0; i < Math.Min(shown.Length, runs.Count); i++)
        {
            var (a, b) = (shown[i], runs[i]);
            if (a.Texture != b.Texture || a.Clip != b.Clip || a.Material != null || a.Texture is RenderTexture) break;
            end += Math.Min(a.Count, b.Count);
            if (a.Count != b.Count) break;
        }
        int bytes = MemoryMarshal.AsBytes(now).CommonPrefixLength(MemoryMarshal.AsBytes(corners.AsSpan(0, same * 4)));
        return Math.Min(end, bytes / (4 * Unsafe.SizeOf<QuadVertex>()));
    }

    /// <summary>Includes all unchanged quads up to the last large one.</summary>
    void Measure(ReadOnlySpan<DrawRun> shown, ReadOnlySpan<QuadVertex> now, in RectF target)
    {
        (Count, Area) = (0, default);
        var (low, high) = (target.Max, target.Min);
        int i = 0;
        foreach (ref readonly var run in shown)
        {
            var clip = run.Clip ?? target;
            for (int end = Math.Min(i + run.Count, same); i < end; i++)
            {
                var c = now.Slice(i * 4, 4);
                var from = Vector2.Clamp(Vector2.Min(Vector2.Min(c[0].At, c[1].At), Vector2.Min(c[2].At, c[3].At)), clip.Min, clip.Max);
                var to = Vector2.Clamp(Vector2.Max(Vector2.Max(c[0].At, c[1].At), Vector2.Max(c[2].At, c[3].At)), clip.Min, clip.Max);
                (low, high) = (Vector2.Min(low, from), Vector2.Max(high, to));
                if ((to.X - from.X) * (to.Y - from.Y) <= target.Width * target.Height * LargePart) continue;
                Count = i + 1;
                var (x, y) = ((int)low.X, (int)low.Y);
                Area = new(x, y, (int)MathF.Ceiling(high.X) - x, (int)MathF.Ceiling(high.Y) - y);
            }
        }
    }
}
