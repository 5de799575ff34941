using System.Numerics;

namespace Quorvel.Engine.Tests;

public sealed class FingerTests : IDisposable
{
    static readonly Vector2 Here = new(500, 500);
    readonly Stage stage = new();
    readonly List<string> seen = [];

    public FingerTests()
    {
        TouchInput.FingerDown += f => seen.Add($"down {f.Index}");
        TouchInput.FingerTap += f => seen.Add($"tap {f.TapCount}");
        TouchInput.FingerSwipe += f => seen.Add("swipe");
        TouchInput.FingerOld += f => seen.Add("old");
        TouchInput.FingerUp += f => seen.Add($"up {f.Index}");
    }

    public void Dispose() => stage.Dispose();

    string Take()
    {
        string all = string.Join(", ", seen);
        seen.Clear();
        return all;
    }

    [Fact]
    public void Quick_touches_are_taps_or_swipes_and_long_ones_are_neither()
    {
        var touch = stage.Game.Touch;
        touch.Tap(Here);
        stage.Game.Frame();
        Assert.Equal("down 0", Take());
        Assert.True(TouchInput.Instance.Fingers[0] is { Down: true, Up: false, Set: true });
        stage.Game.Frame();
        Assert.Equal("tap 1, up 0", Take());
        Assert.True(TouchInput.Instance.Fingers[0] is { Down: false, Up: true, Set: false, Tap: true });
        stage.Game.Frame();
        Assert.Empty(TouchInput.Instance.Fingers);

        touch.Tap(Here);
        stage.Game.Step(0.1f);
        Assert.Equal("down 0, tap 2, up 0", Take());

        // The threshold of 50 scaled pixels is a quarter of an inch.
        touch.Drag(Here, Here + new Vector2(Screen.Dpi * 0.24f, 0), 0.1f);
        stage.Game.Step(0.3f);
        Assert.Equal("down 0, tap 3, up 0", Take());
        touch.Drag(Here, Here + new Vector2(Screen.Dpi * 0.26f, 0), 0.1f);
        stage.Game.Step(0.3f);
        Assert.Equal("down 0, swipe, up 0", Take());

        touch.Drag(Here, Here, 0.5f);
        stage.Game.Step(0.6f);
        Assert.Equal("down 0, old, up 0", Take());
        touch.Tap(Here);
        stage.Game.Step(0.1f);
        Assert.Equal("down 0, tap 1, up 0", Take());
    }

    [Fact]
    public void A_second_finger_is_ignored_without_multi_touch()
    {
        var touch = stage.Game.Touch;
        void Both()
        {
            touch.Down(0, Here);
            touch.Down(1, Here + Here);
            touch.Up(0);
            touch.Up(1);
            stage.Game.Step(0.2f);
        }
        Both();
        Assert.Equal("down 0, down 1, tap 1, up 0, tap 1, up 1", Take());
        TouchInput.MultiTouchEnabled = false;
        Both();
        Assert.Equal("down 0, tap 2, up 0", Take());
    }

    [Fact]
    public void Fingers_that_start_on_a_control_can_be_excluded()
    {
        stage.Box<Image>("Panel", 0, 0, 200, 200);
        var world = stage.Box<Image>("Sign", 0, 400, 200, 200);
        world.Owner.Layer = 6;
        var fingers = new List<Finger>();
        var touch = stage.Game.Touch;
        foreach (var (at, isOver) in new[] { (new Vector2(540, 960), true), (new(540, 1360), false), (new(100, 100), false) })
        {
            touch.Down(0, at);
            touch.Move(0, new(10, 10));
            stage.Game.Step(0.1f);
            TouchInput.GetFingers(fingers);
            Assert.Equal(isOver ? 0 : 1, fingers.Count);
            TouchInput.GetFingers(fingers, ignoreStartedOverUi: false);
            Assert.Single(fingers);
            touch.Up(0);
            stage.Game.Step(0.1f);
        }
    }

    /// <summary>An example of a game's own gesture: a long press with a single finger.</summary>
    sealed class LongPresses : TouchInput
    {
        protected override void EndFingers()
        {
            base.EndFingers();
            foreach (var f in Fingers)
            {
                if (f.Down) f.EligibleForLongPress = Fingers.Count == 1;
                else f.LongPress = f is { EligibleForLongPress: true, Age: > 1 };
            }
        }
    }

    [Fact]
    public void Games_can_add_their_own_gestures()
    {
        var own = new SceneObject("Touch").Add<LongPresses>();
        Assert.Same(own, TouchInput.Instance);
        stage.Game.Touch.Drag(Here, Here, 1.2f);
        stage.Game.Step(0.9f);
        Assert.False(own.Fingers[0].LongPress);
        stage.Game.Step(0.25f);
        Assert.True(own.Fingers[0].LongPress);
        EngineObject.DestroyNow(own.Owner);
        Assert.NotSame(own, TouchInput.Instance);
    }

    [Fact]
    public void Rays_and_touches_find_hit_areas_in_the_world()
    {
        HitArea Area(float x, float y, int layer, HitShape shape = HitShape.Box)
        {
            var a = new SceneObject($"Area {x}") { Layer = layer }.Add<HitArea>();
            a.Transform.Position = new(x, y, 0);
            (a.Size, a.Shape) = (new(2, 2), shape);
            return a;
        }
        var ground = Area(0, 0, 8);
        var circle = Area(5, 0, 6, HitShape.Circle);
        var turned = Area(10, 0, 6);
        turned.Transform.LocalEuler = new(0, 0, 45);

        Assert.Same(ground, HitAreas.Cast(new(0.5f, 0), new(1, 0))!.Value.Area);
        var hit = HitAreas.Cast(new(0, 0), new(3, 0), mask: 1 << 6)!.Value;
        Assert.Equal((circle, 4f), (hit.Area, hit.Distance));
        Assert.Null(HitAreas.Cast(new(5.8f, 0.8f), new(0, 1), mask: 1 << 6));
        hit = HitAreas.Cast(new(10, 5), new(0, -1), mask: 1 << 6)!.Value;
        Assert.Equal(5 - MathF.Sqrt(2), hit.Distance, 1e-3);
        Assert.Null(HitAreas.Cast(new(10, 5), new(0, -1), 3));
        var above = Area(0.5f, 0, 8);
        Assert.Same(above, HitAreas.Cast(new(0.5f, 0), new(1, 0))!.Value.Area);

        var eye = new SceneObject("Eye").Add<Camera>();
        eye.Transform.Position = new(0, 0, -10);
        (eye.OrthographicSize, eye.Layers) = (9.6f, -1);
        Assert.True(HitAreas.Pick(eye, new(540 + 500, 960), -1, out hit));
        Assert.Same(circle, hit.Area);
        Assert.Equal(5, hit.Point.X, 1e-3);
        Assert.False(HitAreas.Pick(eye, new(540 + 500, 960), 1 << 8, out _));
    }
}
