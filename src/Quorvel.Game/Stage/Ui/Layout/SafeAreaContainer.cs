using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Keeps its children clear of notches and rounded corners.</summary>
public sealed class SafeAreaContainer : UiBehaviour
{
    (RectF SafeArea, int Width, int Height) applied;

    [Authored] bool applyX = true;
    [Authored] bool applyY = true;

    /// <summary>Pixels by which the area is extended on each side, because some devices report less than they can show.</summary>
    public static int ModTop { get; set; }
    public static int ModLeft { get; set; }
    public static int ModBottom { get; set; }
    public static int ModRight { get; set; }

    static RectF SafeArea
    {
        get
        {
            var told = Screen.SafeArea;
            float left = MathF.Max(told.X - ModLeft, 0), bottom = MathF.Max(told.Y - ModBottom, 0);
            return new(left, bottom, told.XMax - left + ModRight, told.YMax - bottom + ModTop);
        }
    }

    protected override void OnStart() => Rect.OffsetMin = Rect.OffsetMax = default;

    protected override void OnUpdate(float dt)
    {
        var now = (SafeArea, Screen.Width, Screen.Height);
        if (now == applied)
            return;
        applied = now;
        var (safe, screen) = (applied.SafeArea, new Vector2(Screen.Width, Screen.Height));
        Vector2 min = new(applyX ? safe.X : 0, applyY ? safe.Y : 0);
        Vector2 max = new(applyX ? MathF.Min(safe.XMax, screen.X) : screen.X, applyY ? MathF.Min(safe.YMax, screen.Y) : screen.Y);
        Rect.AnchorMin = min / screen;
        Rect.AnchorMax = max / screen;
    }

    [OnEngineStart]
    internal static void Reset() => ModTop = ModLeft = ModBottom = ModRight = 0;
}
