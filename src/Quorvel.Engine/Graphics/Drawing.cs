using System.Numerics;
using System.Runtime.InteropServices;

namespace Quorvel.Engine;

/// <summary>What cameras sort and draw: a world renderer, or a whole canvas with its graphics in hierarchy order.</summary>
public interface IDrawEntry
{
    int SortingLayer { get; }
    int SortingOrder { get; }

    /// <summary>The layers of its objects, as a mask. Cameras draw only entries on their own layers.</summary>
    int LayerMask { get; }
    Vector3 SortingPosition { get; }

    /// <summary>Whether it is drawn over everything else, in screen pixels.</summary>
    bool IsOverlay => false;

    /// <summary>The only camera that draws it; null: all cameras that show its layers.</summary>
    Camera? OnlyCamera => null;

    /// <summary>The bounding box for culling, in world space; null: always drawn.</summary>
    RectF? WorldBounds { get; }

    void Draw(DrawList list);
}

/// <summary>Sorts what the cameras see and hands it to the GPU.</summary>
static class Drawing
{
    /// <param name="Order">The last sort criterion: lower numbers are drawn first.</param>
    readonly record struct Registered(IDrawEntry Entry, int Order);

    static readonly List<Registered> entries = [];

    /// <summary>The index of each entry, as pools register and unregister hundreds per frame.</summary>
    static readonly Dictionary<IDrawEntry, int> places = new(ReferenceEqualityComparer.Instance);
    static readonly DrawList frame = new();
    static readonly HashSet<RenderTexture> drawn = [];
    static (UInt128 Key, IDrawEntry Entry)[] sorted = new (UInt128, IDrawEntry)[256];
    static int registered;

    internal static void Register(IDrawEntry entry)
    {
        // The object's id instead of a running number, so that pooled objects keep their place in the order.
        places[entry] = entries.Count;
        entries.Add(new(entry, entry is EngineObject o ? o.InstanceId : ++registered));
    }

    internal static void Unregister(IDrawEntry entry)
    {
        if (!places.Remove(entry, out int i)) return;
        var last = entries[^1];
        entries.RemoveAt(entries.Count - 1);
        if (last.Entry == entry) return;
        entries[i] = last;
        places[last.Entry] = i;
    }

    internal static void DrawFrame()
    {
        VisibilityGroup.Step();
        if (GameLoop.Host?.Gpu is not { } gpu) return;
        frame.Clear();
        Collect(frame);
        LoadingPicture.AddTo(frame);
        gpu.Draw(frame);
    }

    /// <summary>Collects all cameras and overlays. Textures come after the passes that show them, so the passes have to be drawn in reverse.</summary>
    internal static void Collect(DrawList list)
    {
        var screen = new RectF(0, 0, Screen.Width, Screen.Height);
        var cameras = Cameras.InOrder;
        list.BeginPass(screen);
        bool any = false;
        foreach (var c in cameras)
        {
            if (c.TargetTexture != null) continue;
            // The first camera's colour clears the target; the following ones paint theirs over it.
            AddCamera(list, c, fill: any);
            if (!any) Cameras.Ground = c.Clear ?? Cameras.Ground;
            any = true;
        }
        AddOverlays(list, screen);
        list.EndPass(null, Cameras.Ground);

        // A texture may show other textures, so this repeats until nothing new is drawn.
        drawn.Clear();
        for (bool more = true; more;)
        {
            more = false;
            foreach (var c in cameras)
            {
                if (c.TargetTexture is not { } t || t.ShownInFrame != Time.Frame || !drawn.Add(t)) continue;
                more = true;
                list.BeginPass(c.PixelRect);
                foreach (var other in cameras)
                    if (other.TargetTexture == t) AddCamera(list, other, fill: other != c);
                list.EndPass(t, c.Clear ?? Color.Clear);
            }
        }
    }

    static void AddCamera(DrawList list, Camera camera, bool fill)
    {
        var toPixels = camera.WorldToPixels;
        list.SetView(toPixels, camera.PixelRect);
        if (fill && camera.Clear is { } color) list.Fill(color);
        var seen = list.VisibleWorld;
        int n = 0;
        foreach (var (entry, order) in CollectionsMarshal.AsSpan(entries))
        {
            if ((entry.LayerMask & camera.Layers) == 0 || entry.OnlyCamera is { } only && only != camera || entry.IsOverlay) continue;
            if (entry.WorldBounds is { } box && !box.Overlaps(seen)) continue;
            float depth = Vector3.Transform(entry.SortingPosition, toPixels).Z;
            if (depth < camera.Near || depth > camera.Far) continue;
            Put(ref n, entry, -depth, order);
        }
        Draw(list, n, camera);
    }

    static void AddOverlays(DrawList list, in RectF screen)
    {
        list.SetView(Matrix4x4.Identity, screen);
        int n = 0;
        foreach (var (entry, order) in CollectionsMarshal.AsSpan(entries))
            if (entry.IsOverlay) Put(ref n, entry, 0, order);
        Draw(list, n, null);
    }

    static void Put(ref int n, IDrawEntry entry, float nearness, int order)
    {
        if (n == sorted.Length) Array.Resize(ref sorted, n * 2);
        // Layer, order, nearness and age in one number, each mapped to an unsigned value that sorts the same way.
        int bits = BitConverter.SingleToInt32Bits(nearness);
        uint near = (uint)(bits < 0 ? ~bits : bits ^ int.MinValue);
        ulong high = (ulong)(uint)(entry.SortingLayer ^ int.MinValue) << 32 | (uint)(entry.SortingOrder ^ int.MinValue);
        sorted[n++] = (new UInt128(high, (ulong)near << 32 | (uint)order), entry);
    }

    static void Draw(DrawList list, int n, Camera? camera)
    {
        var all = sorted.AsSpan(0, n);
        all.Sort(static (a, b) => a.Key.CompareTo(b.Key));
        foreach (var (_, entry) in all)
        {
            list.Source = (entry, camera);
            try { entry.Draw(list); }
            catch (Exception e) { Diagnostics.Exception(e, entry as EngineObject); }
        }
        // References left over from a larger frame would keep a whole closed scene in memory.
        all.Clear();
    }

    [OnEngineStart]
    internal static void Reset()
    {
        Diagnostics.AddCounter("Quads", static () => frame.QuadCount);
        Diagnostics.AddCounter("DrawCalls", static () => frame.Runs.Length);
        entries.Clear();
        places.Clear();
        Array.Clear(sorted);
    }
}
