using System.Numerics;

namespace Quorvel.Engine;

/// <summary>Reports when spheres enter or leave a camera's view. Checked once per frame.</summary>
public sealed class VisibilityGroup : IDisposable
{
    static readonly List<VisibilityGroup> all = [];

    bool[] visible = [];

    public VisibilityGroup() => all.Add(this);

    public Camera? Camera { get; set; }

    public IReadOnlyList<(Vector3 Center, float Radius)> Spheres { get; set; } = [];

    /// <summary>Raised with a sphere's index and whether it is visible now. All spheres start out invisible.</summary>
    public event Action<int, bool>? Changed;

    public void Dispose() => all.Remove(this);

    internal static void Step()
    {
        for (int i = all.Count - 1; i >= 0; i--)
            if (i < all.Count) all[i].Look();
    }

    void Look()
    {
        if (Camera is not { IsActiveAndEnabled: true } camera) return;
        if (visible.Length != Spheres.Count) Array.Resize(ref visible, Spheres.Count);
        var (toPixels, shown) = (camera.WorldToPixels, camera.PixelRect);
        float scale = shown.Height / 2 / camera.OrthographicSize;
        for (int i = 0; i < visible.Length; i++)
        {
            var (center, radius) = Spheres[i];
            var at = Vector3.Transform(center, toPixels);
            float r = radius * scale;
            bool now = at.X + r > shown.X && at.X - r < shown.XMax && at.Y + r > shown.Y && at.Y - r < shown.YMax && at.Z + radius > camera.Near && at.Z - radius < camera.Far;
            if (visible[i] == now) continue;
            visible[i] = now;
            try { Changed?.Invoke(i, now); }
            catch (Exception e) { Diagnostics.Exception(e, camera); }
        }
    }

    [OnEngineStart]
    internal static void Reset() => all.Clear();
}
