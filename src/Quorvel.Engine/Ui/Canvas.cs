using System.Numerics;
using System.Runtime.InteropServices;

namespace Quorvel.Engine;

public enum CanvasMode { Overlay, Camera, World }

/// <summary>Draws the graphics below it: over the screen, in front of a camera, or in the world. Nested canvases only group graphics, which the outermost one draws.</summary>
[OnlyOnePerObject]
public sealed class Canvas : UiBehaviour, IDrawEntry
{
    /// <summary>A distance in canvas units that is too small to see.</summary>
    const float Unseen = 0.01f;

    static readonly List<Canvas> all = [];

    /// <summary>Incremented when the hierarchy or a group's settings change, which invalidates values cached from parents.</summary>
    internal static int Structure { get; set; }

    readonly List<Node> nodes = [];
    CanvasMode mode;
    Camera? camera;
    float planeDistance = 100, scaleFactor = 1;
    int sortingLayer = SortingLayers.IndexOf("Default");
    bool orderDirty = true;

    [Authored] public CanvasMode Mode { get => mode; set => Place(ref mode, value); }

    /// <summary>The camera that this canvas faces in camera mode. Without one, the canvas is an overlay.</summary>
    [Authored] public Camera? Camera { get => camera; set => Place(ref camera, value); }

    [Authored] public float PlaneDistance { get => planeDistance; set => Place(ref planeDistance, value); }
    [Authored] public string SortingLayer { get; set => (sortingLayer, field) = (SortingLayers.IndexOf(value), value); } = "Default";
    [Authored] public int SortingOrder { get; set; }

    /// <summary>Pixels per canvas unit. Set by a scaler on the same object.</summary>
    public float ScaleFactor { get => scaleFactor; set => Place(ref scaleFactor, value); }

    /// <summary>Canvas units per world unit of a sprite.</summary>
    [Authored] public float ReferencePixelsPerUnit { get; set; } = 100;

    /// <summary>Also true in camera mode without a camera.</summary>
    bool IsOverlay => mode == CanvasMode.Overlay || mode == CanvasMode.Camera && !camera.IsAlive();

    public Canvas RootCanvas => Transform.Parent is RectTransform p && Above(p) is { } c ? c : this;

    /// <summary>The size of the area that this canvas fills, in pixels.</summary>
    public Vector2 RenderingSize => mode == CanvasMode.Camera && camera.Alive() is { } c ? c.PixelRect.Size : new(Screen.Width, Screen.Height);

    /// <summary>Screen pixels per canvas unit, which determines the resolution of glyphs.</summary>
    internal float PixelsPerUnit =>
        mode != CanvasMode.World ? scaleFactor : (camera.Alive() ?? Cameras.Main) is { } c ? c.PixelRect.Height / 2 / c.OrthographicSize * Transform.LossyScale.Y : 1;

    /// <summary>The topmost canvas at or above a rectangle.</summary>
    internal static Canvas? Above(Transform? t)
    {
        Canvas? top = null;
        for (; t is RectTransform r; t = t.Parent) top = r.canvas ?? top;
        return top;
    }

    /// <summary>Called when something at or below this rectangle is added, removed or reordered.</summary>
    internal static void OrderChanged(RectTransform r)
    {
        Structure++;
        if (Above(r) is { } c) c.orderDirty = true;
    }

    /// <summary>Aligns all canvases with the screen or their camera. Runs before the layout, since either may have changed.</summary>
    internal static void FollowAll()
    {
        for (int i = 0; i < all.Count; i++) all[i].Follow();
    }

    /// <summary>Aligns the camera's canvases immediately, so that positions read after a zoom are current.</summary>
    internal static void CameraResized(Camera c)
    {
        for (int i = 0; i < all.Count; i++)
            if (all[i].camera == c) all[i].Follow();
    }

    void Place<T>(ref T member, T value)
    {
        if (EqualityComparer<T>.Default.Equals(member, value)) return;
        member = value;
        if (IsActiveAndEnabled) Follow();
    }

    void Follow()
    {
        if (mode == CanvasMode.World || Transform.Parent is RectTransform p && Above(p) != null) return;
        var (rect, pixels) = (Rect, RenderingSize);
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(0.5f);
        float scale = scaleFactor;
        Vector3 position = new(pixels / 2, 0);
        var rotation = Quaternion.Identity;
        if (!IsOverlay)
        {
            scale *= camera!.OrthographicSize * 2 / pixels.Y;
            position = camera.Transform.Position + camera.Transform.Forward * planeDistance;
            rotation = camera.Transform.Rotation;
            pixels.X = pixels.Y * camera.Aspect;
        }
        rect.SizeDelta = pixels / scaleFactor;
        // Differences within a rounding error are ignored: moving the canvas would recompute everything below it.
        if (rect.LocalScale != new Vector3(scale)) rect.LocalScale = new(scale);
        if (Vector3.Distance(rect.Position, position) > scale * Unseen) rect.Position = position;
        if (MathF.Abs(Quaternion.Dot(rect.Rotation, rotation)) < 1 - 1e-6f) rect.Rotation = rotation;
    }

    protected internal override void OnCreated() => Rect.canvas = this;
    protected internal override void OnDestroyed() => Rect.canvas = null;

    protected internal override void OnEnabled()
    {
        all.Add(this);
        Drawing.Register(this);
        OrderChanged(Rect);
        Follow();
    }

    protected internal override void OnDisabled()
    {
        OrderChanged(Rect);
        all.Remove(this);
        Drawing.Unregister(this);
    }

    [OnEngineStart]
    internal static void Reset() => all.Clear();

    // What this canvas draws, as a flat list in drawing order. Rebuilt only when objects are added, removed or reordered.

    /// <param name="End">For groups and masks: the index of the first node that isn't below them.</param>
    record struct Node(UiBehaviour Part, int End);

    List<Node> Nodes
    {
        get
        {
            if (orderDirty)
            {
                orderDirty = false;
                nodes.Clear();
                Collect(Rect);
            }
            return nodes;
        }
    }

    void Collect(RectTransform r)
    {
        if (r.canvas is { Enabled: false }) return;
        int first = nodes.Count;
        // Groups and masks come first, since they also apply to the graphics on the same object.
        AddParts<CanvasGroup>(r);
        AddParts<RectMask>(r);
        AddParts<Graphic>(r);
        int own = nodes.Count;
        foreach (var c in r.Children)
            if (c is RectTransform below && c.Owner.ActiveInHierarchy) Collect(below);
        foreach (ref var n in CollectionsMarshal.AsSpan(nodes)[first..own]) n.End = nodes.Count;
    }

    void AddParts<T>(RectTransform r) where T : UiBehaviour
    {
        foreach (var c in r.Owner.components)
            if (c is T { IsActiveAndEnabled: true } part) nodes.Add(new(part, 0));
    }

    /// <summary>Whether this canvas is drawn after the other one.</summary>
    internal bool IsInFrontOf(Canvas other)
    {
        if (IsOverlay != other.IsOverlay) return IsOverlay;
        float depth = camera.Alive()?.Depth ?? 0, otherDepth = other.camera.Alive()?.Depth ?? 0;
        if (depth != otherDepth) return depth > otherDepth;
        if (sortingLayer != other.sortingLayer) return sortingLayer > other.sortingLayer;
        if (SortingOrder != other.SortingOrder) return SortingOrder > other.SortingOrder;
        if (!IsOverlay && planeDistance != other.planeDistance) return planeDistance < other.planeDistance;
        return InstanceId > other.InstanceId;
    }

    int IDrawEntry.SortingLayer => sortingLayer;
    bool IDrawEntry.IsOverlay => IsOverlay && RootCanvas == this;
    Camera? IDrawEntry.OnlyCamera => mode == CanvasMode.Camera ? camera : null;
    int IDrawEntry.LayerMask => RootCanvas == this ? 1 << Owner.Layer : 0;
    Vector3 IDrawEntry.SortingPosition => Transform.Position;
    RectF? IDrawEntry.WorldBounds => null;

    void IDrawEntry.Draw(DrawList list)
    {
        var all = CollectionsMarshal.AsSpan(Nodes);
        Draw(list, all, 0, all.Length, 1);
    }

    static void Draw(DrawList list, Span<Node> nodes, int from, int to, float alpha)
    {
        for (int i = from; i < to; i++)
        {
            if (nodes[i].Part is Graphic g)
            {
                try { g.Draw(list, alpha); }
                catch (Exception e) { Diagnostics.Exception(e, g); }
                continue;
            }
            if (nodes[i].Part is CanvasGroup group)
            {
                if (group.Alpha > 0) Draw(list, nodes, i + 1, nodes[i].End, alpha * group.Alpha);
            }
            else
            {
                list.PushClip(nodes[i].Part.Rect.WorldBox());
                Draw(list, nodes, i + 1, nodes[i].End, alpha);
                list.PopClip();
            }
            i = nodes[i].End - 1;
        }
    }

    /// <summary>Adds the graphics below <paramref name="root"/> that a touch at this point hits, back to front.</summary>
    internal void Hit(RectTransform root, Vector2 screenPoint, List<PointerHit> into)
    {
        if (!TryGetWorldPoint(screenPoint, out var point)) return;
        var shown = CollectionsMarshal.AsSpan(Nodes);
        for (int i = 0; i < shown.Length; i++)
        {
            var part = shown[i].Part;
            if (part is Graphic g)
            {
                if (g.RaycastTarget && g.Covers(point) && (root == Rect || g.Rect.IsBelow(root))) into.Add(new(g, this));
            }
            else if (part is CanvasGroup { BlocksRaycasts: false } || part is RectMask && !part.Rect.Covers(point)) i = shown[i].End - 1;
        }
    }

    /// <summary>Snaps a placement to whole pixels if it is neither rotated nor scaled, so that text stays sharp.</summary>
    internal Matrix4x4 ToWholePixels(in Matrix4x4 place)
    {
        ref readonly var own = ref Transform.LocalToWorld;
        if (mode == CanvasMode.World || MathF.Abs(place.M11 - own.M11) + MathF.Abs(place.M12 - own.M12) > MathF.Abs(own.M11) * 1e-3f) return place;
        var at = Transform.InverseTransformPoint(place.Translation);
        var pixels = new Vector2(at.X, at.Y) * scaleFactor + RenderingSize / 2;
        var step = (new Vector2(MathF.Round(pixels.X), MathF.Round(pixels.Y)) - pixels) / scaleFactor;
        var sharp = place;
        sharp.Translation += Transform.TransformVector(new(step, 0));
        return sharp;
    }

    internal Vector2 ToScreen(Vector3 world)
    {
        if (!IsOverlay && (camera.Alive() ?? Cameras.Main) is { } eye) world = eye.WorldToScreen(world);
        return new(world.X, world.Y);
    }

    /// <summary>Projects a screen point onto the canvas's plane. Returns false if there is no camera to project it with.</summary>
    public bool TryGetWorldPoint(Vector2 screenPoint, out Vector3 point)
    {
        point = new(screenPoint, 0);
        if (IsOverlay) return true;
        if ((camera.Alive() ?? Cameras.Main) is not { } eye) return false;
        point = eye.ScreenToWorld(new(screenPoint, Vector3.Dot(Transform.Position - eye.Transform.Position, eye.Transform.Forward)));
        return true;
    }
}
