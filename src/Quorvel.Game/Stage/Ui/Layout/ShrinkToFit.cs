using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Keeps what was composed for the usual screen whole on a shorter or narrower one.</summary>
public sealed class ShrinkToFit : UiBehaviour
{
    [Authored] RectTransform composition = null!;

    protected override void OnRectSizeChanged()
    {
        var room = Rect.Rect.Size / composition.Rect.Size;
        composition.LocalScale = new(new Vector2(MathF.Min(1, MathF.Min(room.X, room.Y))), 1);
    }
}
