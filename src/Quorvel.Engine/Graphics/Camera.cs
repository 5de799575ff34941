using System.Numerics;

namespace Quorvel.Engine;

/// <summary>Shows a part of the world in orthographic projection.</summary>
public sealed class Camera : Component
{
    /// <summary>Half the height of the view, in world units.</summary>
    [Authored]
    public float OrthographicSize
    {
        get;
        set { field = value; Canvas.CameraResized(this); }
    } = 5;

    /// <summary>The layers whose objects it shows.</summary>
    [Authored] public LayerMask Layers { get; set; } = -1;

    /// <summary>Cameras with a lower depth draw first.</summary>
    [Authored] public float Depth { get; set; }

    /// <summary>The background colour; null keeps what other cameras drew.</summary>
    [Authored] public Color? Clear { get; set; }

    [Authored] public float Near { get; set; } = 0.3f;
    [Authored] public float Far { get; set; } = 1000;

    /// <summary>The texture to draw into instead of the screen.</summary>
    public RenderTexture? TargetTexture { get; set; }

    /// <summary>The part of the screen that it fills, 0 to 1.</summary>
    [Authored] public RectF Viewport { get; set; } = new(0, 0, 1, 1);

    /// <summary>Pixels from the lower-left corner of the play area, or of the target texture.</summary>
    public RectF PixelRect
    {
        get
        {
            var (w, h) = TargetTexture is { } t ? (t.Width, t.Height) : (Screen.Width, Screen.Height);
            return new(Viewport.X * w, Viewport.Y * h, Viewport.Width * w, Viewport.Height * h);
        }
    }

    /// <summary>Width ÷ height of the view.</summary>
    public float Aspect => PixelRect.Width / MathF.Max(1, PixelRect.Height);

    /// <summary>World to pixels; z is the distance in front of the camera.</summary>
    public Matrix4x4 WorldToPixels
    {
        get
        {
            var r = PixelRect;
            float y = r.Height / 2 / OrthographicSize, x = r.Width / 2 / (OrthographicSize * Aspect);
            return Matrix4x4.CreateTranslation(-Transform.Position)
                * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Transform.Rotation))
                * new Matrix4x4(x, 0, 0, 0, 0, y, 0, 0, 0, 0, 1, 0, r.X + r.Width / 2, r.Y + r.Height / 2, 0, 1);
        }
    }

    public Vector3 WorldToScreen(Vector3 p) => Vector3.Transform(p, WorldToPixels);

    /// <param name="p">Pixels, and the distance in front of the camera.</param>
    public Vector3 ScreenToWorld(Vector3 p) => Matrix4x4.Invert(WorldToPixels, out var back) ? Vector3.Transform(p, back) : Transform.Position;

    public Vector3 ViewportToWorld(Vector3 p)
    {
        var r = PixelRect;
        return ScreenToWorld(new(r.X + p.X * r.Width, r.Y + p.Y * r.Height, p.Z));
    }

    protected internal override void OnEnabled() => Cameras.Add(this);
    protected internal override void OnDisabled() => Cameras.Remove(this);
}

public static class Cameras
{
    static readonly List<Camera> all = [];

    /// <summary>The first active camera tagged "MainCamera".</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var c in all)
                if (c.Owner.Tag == "MainCamera") return c;
            return null;
        }
    }

    /// <summary>All active cameras, lower depth first.</summary>
    public static IReadOnlyList<Camera> All => InOrder;

    /// <summary>The same list without the interface, through which enumerating it would allocate in every frame.</summary>
    internal static List<Camera> InOrder
    {
        get
        {
            // Insertion sort: cameras are few and their depths rarely change.
            for (int i = 1; i < all.Count; i++)
                for (int k = i; k > 0 && all[k].Depth < all[k - 1].Depth; k--) (all[k], all[k - 1]) = (all[k - 1], all[k]);
            return all;
        }
    }

    /// <summary>The colour that last cleared the screen. It stays until the next scene has a camera, to avoid a black flash.</summary>
    internal static Color Ground { get; set; }

    internal static void Add(Camera c) => all.Add(c);
    internal static void Remove(Camera c) => all.Remove(c);

    [OnEngineStart]
    internal static void Reset()
    {
        all.Clear();
        Ground = Color.Black;
    }
}
