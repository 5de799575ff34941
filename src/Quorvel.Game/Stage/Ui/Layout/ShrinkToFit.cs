using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Scales down a composition made for the usual screen, so that all of it fits on shorter and narrower ones.</summary>
public sealed class ShrinkToFit : UiBehaviour
{
    [Authored] RectTransform composition = null!;

    protected override void OnRectSizeChanged()
    {
        var room = Rect.Rect.Size / composition.Rect.Size;
        composition.LocalScale = new(new Vector2(MathF.Min(1, MathF.Min(room.X, room.Y))), 1);
    }
}
