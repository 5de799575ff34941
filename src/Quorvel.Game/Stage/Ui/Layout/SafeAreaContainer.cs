using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Keeps what is below it out of notches and round corners.</summary>
public sealed class SafeAreaContainer : UiBehaviour
{
    (RectF SafeArea, int Width, int Height) applied;

    [Authored] bool applyX = true;
    [Authored] bool applyY = true;

    protected override void OnStart() => Rect.OffsetMin = Rect.OffsetMax = default;

    protected override void OnUpdate(float dt)
    {
        var now = (Screen.SafeArea, Screen.Width, Screen.Height);
        if (now == applied)
            return;
        applied = now;
        var (safe, screen) = (Screen.SafeArea, new Vector2(Screen.Width, Screen.Height));
        Vector2 min = new(applyX ? safe.X : 0, applyY ? safe.Y : 0);
        Vector2 max = new(applyX ? MathF.Min(safe.XMax, screen.X) : screen.X, applyY ? MathF.Min(safe.YMax, screen.Y) : screen.Y);
        Rect.AnchorMin = min / screen;
        Rect.AnchorMax = max / screen;
    }
}
