using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A short message on its own background, so that it is readable on top of anything.</summary>
public sealed class FloatingText : Component
{
    const float MostWidth = 900;

    static readonly Vector2 padding = new(66, 40);

    [Authored] Text label = null!;
    [Authored(From = Search.Self)] CanvasGroup group = null!;

    public RectTransform Rect => Owner.Rect!;
    public CanvasGroup Group => group;

    /// <summary>Fits the background to the text. Long texts wrap.</summary>
    public void Show(string content)
    {
        group.Alpha = 1;
        label.Content = content;
        Rect.SetSizeAlong(0, MathF.Min(label.PreferredSize.X + padding.X, MostWidth));
        Rect.SetSizeAlong(1, label.PreferredSize.Y + padding.Y);
    }
}
