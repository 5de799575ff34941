using System.Numerics;

namespace Quorvel.Engine.Tests;

/// <summary>A running engine with a canvas of 1080 × 1920 units, on a screen of as many pixels.</summary>
sealed class Stage : IDisposable
{
    public readonly HeadlessHost Game = HeadlessHost.Start(new() { Assets = Path.Combine(AppContext.BaseDirectory, "stage"), ScreenSize = (1080, 1920) });
    public readonly RectTransform Canvas;

    /// <summary>Part of the message of the one error that the test causes on purpose.</summary>
    public string? Fault;

    public Stage()
    {
        Canvas = new SceneObject("Canvas", asRect: true) { Layer = 5 }.Rect!;
        Canvas.Owner.Add<Canvas>();
        Canvas.Owner.Add<CanvasScaler>();
        Canvas.Owner.Add<UiRaycaster>();
    }

    /// <summary>Creates an object whose centre has this offset from the centre of its parent.</summary>
    public RectTransform Box(string name, float x, float y, float width, float height, RectTransform? parent = null)
    {
        var o = new SceneObject(name, asRect: true) { Layer = 5 };
        o.Transform.SetParent(parent ?? Canvas, false);
        o.Rect!.AnchoredPosition = new(x, y);
        o.Rect.SizeDelta = new(width, height);
        return o.Rect;
    }

    public T Box<T>(string name, float x, float y, float width, float height, RectTransform? parent = null) where T : Component, new() =>
        Box(name, x, y, width, height, parent).Owner.Add<T>();

    /// <summary>The centre of an object on the canvas, in pixels.</summary>
    public static Vector2 MiddleOf(RectTransform r)
    {
        var p = r.TransformPoint(new(r.Rect.Center, 0));
        return new(p.X, p.Y);
    }

    public void Dispose()
    {
        if (Fault == null) Assert.Silent(Game.Errors);
        else Assert.Contains(Fault, Assert.Single(Game.Errors));
        Game.Dispose();
    }
}
