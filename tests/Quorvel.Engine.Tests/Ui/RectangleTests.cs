using System.Numerics;

namespace Quorvel.Engine.Tests;

public sealed class RectangleTests : IDisposable
{
    readonly Stage stage = new();
    public void Dispose() => stage.Dispose();

    [Theory]
    //          anchors         pivot     position  size       rectangle in the parent (200 × 100 around its middle)
    [InlineData(0, 0, 0, 0,     0, 0,     10, 5,    40, 20,    -90, -45, 40, 20)]
    [InlineData(1, 1, 1, 1,     1, 1,     -10, -5,  40, 20,    50, 25, 40, 20)]
    [InlineData(0.5, 0.5, 0.5, 0.5, 0.5, 0.5, 0, 0, 40, 20,    -20, -10, 40, 20)]
    [InlineData(0, 0, 1, 1,     0.5, 0.5, 0, 0,     -20, -10,  -90, -45, 180, 90)]
    [InlineData(0, 1, 1, 1,     0.5, 1,   0, -10,   0, 30,     -100, 10, 200, 30)]
    [InlineData(0.25, 0, 0.75, 1, 0, 0.5, 5, 0,     10, 0,     -45, -50, 110, 100)]
    public void Anchors_pivot_and_size_place_a_rectangle_in_its_parent(
        float ax, float ay, float bx, float by, float px, float py, float x, float y, float w, float h,
        float left, float bottom, float width, float height)
    {
        var r = stage.Box("Child", x, y, w, h, stage.Box("Parent", 0, 0, 200, 100));
        (r.AnchorMin, r.AnchorMax, r.Pivot) = (new(ax, ay), new(bx, by), new(px, py));

        Vector2 at = new(r.LocalPosition.X, r.LocalPosition.Y);
        Assert.Equal(new(left, bottom), at + r.Rect.Min);
        Assert.Equal(new(width, height), r.Rect.Size);

        // The offsets describe the same rectangle, and setting one of them doesn't change the other.
        var (low, high) = (r.OffsetMin, r.OffsetMax);
        r.OffsetMin = low - new Vector2(3, 4);
        Assert.Equal(high, r.OffsetMax);
        Assert.Equal(new(width + 3, height + 4), r.Rect.Size);
        r.OffsetMin = low;

        // Setting the local position changes the anchored position as well.
        r.LocalPosition += new Vector3(7, 0, 0);
        Assert.Equal(x + 7, r.AnchoredPosition.X, 1e-3);
    }

    [Fact]
    public void Stretched_children_follow_their_parent_and_are_notified_once()
    {
        var parent = stage.Box("Parent", 0, 0, 200, 100);
        var child = stage.Box("Child", 0, 0, -20, -20, parent);
        (child.AnchorMin, child.AnchorMax) = (default, Vector2.One);
        var listener = child.Owner.Add<SizeListener>();
        stage.Game.Frame();
        Assert.Equal([new Vector2(180, 80)], listener.Seen);

        parent.SizeDelta = new(300, 100);
        parent.SizeDelta = new(300, 200);
        Assert.Equal(new(280, 180), child.Rect.Size);
        parent.AnchoredPosition = new(5, 5);
        stage.Game.Frame();
        stage.Game.Frame();
        Assert.Equal([new(180, 80), new Vector2(280, 180)], listener.Seen);
    }

    [Fact]
    public void A_stretched_rectangle_takes_the_size_of_its_new_parent()
    {
        var (small, large) = (stage.Box("Small", 0, 0, 200, 100), stage.Box("Large", 0, 0, 600, 300));
        var moved = Stretched("Moved", small);
        var below = Stretched("Below", moved);
        Assert.Equal(new(200, 100), below.Size);

        moved.SetParent(large, false);
        Assert.Equal(new(600, 300), below.Size);
        large.SizeDelta = new(700, 300);
        Assert.Equal(new(700, 300), below.Size);

        // Even an inactive one, when its parent has just been reactivated.
        below.Owner.SetActive(false);
        large.Owner.SetActive(false);
        large.Owner.SetActive(true);
        large.SizeDelta = new(800, 300);
        Assert.Equal(new(800, 300), below.Size);
    }

    RectTransform Stretched(string name, RectTransform parent)
    {
        var r = stage.Box(name, 0, 0, 0, 0, parent);
        (r.AnchorMin, r.AnchorMax) = (default, Vector2.One);
        return r;
    }

    /// <summary>Rebuilds its layout when it is notified of its size.</summary>
    sealed class Rebuilder : UiBehaviour
    {
        protected internal override void OnRectSizeChanged() => Layout.Rebuild(Rect);
    }

    [Fact]
    public void Rebuilding_a_layout_when_notified_of_a_size_skips_no_other_notification()
    {
        stage.Box<Rebuilder>("First", 0, 0, 10, 10);
        var others = new[] { stage.Box<SizeListener>("Second", 0, 0, 20, 20), stage.Box<SizeListener>("Third", 0, 0, 30, 30) };
        stage.Game.Frame();
        foreach (var o in others) o.Rect.SizeDelta += Vector2.One;
        stage.Game.Frame();
        Assert.Equal([[new Vector2(20), new(21)], [new Vector2(30), new(31)]], others.Select(o => o.Seen));
    }

    sealed class SizeListener : UiBehaviour
    {
        public readonly List<Vector2> Seen = [];
        protected internal override void OnRectSizeChanged() => Seen.Add(Rect.Size);
    }

    [Theory]
    [InlineData(1080, 2400, 0, 1, 1f, 1080, 2400)]
    [InlineData(1080, 2400, 0, 0, 1.25f, 864, 1920)]                              // matches the height
    [InlineData(1440, 2560, 0, 0.5, 4 / 3f, 1080, 1920)]
    [InlineData(1080, 3840, 0, 0.5, 1.41421f, 763.68, 2715.3)]
    [InlineData(1440, 1920, 1, 0, 1f, 1440, 1920)]
    [InlineData(1440, 1920, 2, 0, 4 / 3f, 1080, 1440)]
    public void A_scaler_fits_the_reference_resolution_to_every_screen(int width, int height, int mode, float wide, float scale, float unitsWide, float unitsHigh)
    {
        var scaler = stage.Canvas.Owner.Get<CanvasScaler>()!;
        (scaler.MatchMode, scaler.Match) = ((ScreenMatchMode)mode, mode == 0 ? 1 - wide : 0);
        stage.Game.Frame();
        Screen.Set(width, height);
        stage.Game.Frame();
        Assert.Equal(scale, stage.Canvas.Owner.Get<Canvas>()!.ScaleFactor, 1e-4);
        Assert.Equal(unitsWide, stage.Canvas.Rect.Width, 0.1);
        Assert.Equal(unitsHigh, stage.Canvas.Rect.Height, 0.1);

        Span<Vector3> corners = stackalloc Vector3[4];
        stage.Canvas.GetWorldCorners(corners);
        Assert.True(corners[0].Length() < 0.01f);
        Assert.True((corners[2] - new Vector3(width, height, 0)).Length() < 0.01f);
    }

    [Fact]
    public void Deactivating_and_activating_a_canvas_allocates_nothing()
    {
        stage.Game.Frame();
        Change(100);
        Assert.Equal(0, Memory.TakenBy(() => Change(100)));

        void Change(int times)
        {
            for (int i = 0; i < times; i++) stage.Canvas.Owner.SetActive(i % 2 != 0);
        }
    }

    [Fact]
    public void A_canvas_in_front_of_a_camera_fills_its_view_and_follows_it()
    {
        var eye = new SceneObject("Eye").Add<Camera>();
        eye.Transform.Position = new(100, 50, -10);
        eye.OrthographicSize = 8;
        var canvas = stage.Canvas.Owner.Get<Canvas>()!;
        (canvas.Mode, canvas.Camera, canvas.PlaneDistance) = (CanvasMode.Camera, eye, 15);
        var corner = stage.Box("Corner", 0, 0, 100, 100);
        corner.AnchorMin = corner.AnchorMax = corner.Pivot = Vector2.One;

        // The upper right corner of the view is the same for the camera and the canvas.
        Assert.Equal(eye.ViewportToWorld(new(1, 1, 15)), corner.Position, Near);
        eye.OrthographicSize = 4;
        Assert.Equal(new(100 + 4 * 1080 / 1920f, 54, 5), corner.Position, Near);
        eye.Transform.Position += new Vector3(1, 0, 0);
        stage.Game.Frame();
        Assert.Equal(eye.ViewportToWorld(new(1, 1, 15)), corner.Position, Near);

        // A point that another camera shows somewhere on the screen has the same position on this canvas.
        var other = new SceneObject("Other").Add<Camera>();
        other.OrthographicSize = 20;
        var hero = other.ViewportToWorld(new(0.25f, 0.75f, 10));
        var there = eye.ScreenToWorld(other.WorldToScreen(hero) with { Z = 15 });
        Assert.Equal(new(-270, 480, 0), stage.Canvas.InverseTransformPoint(there), Near);
        Assert.Equal(hero, other.ScreenToWorld(eye.WorldToScreen(there) with { Z = 10 }), Near);
    }

    static readonly IEqualityComparer<Vector3> Near = EqualityComparer<Vector3>.Create((a, b) => (a - b).Length() < 1e-2f);
}
