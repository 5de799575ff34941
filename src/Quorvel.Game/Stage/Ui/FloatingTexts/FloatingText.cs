using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A short answer on a plate of its own: it must be readable on whatever lies below.</summary>
public sealed class FloatingText : Component
{
    const float MostWidth = 900;

    static readonly Vector2 padding = new(66, 40);

    [Authored] Text label = null!;
    [Authored(From = Search.Self)] CanvasGroup group = null!;

    public RectTransform Rect => Owner.Rect!;
    public CanvasGroup Group => group;

    /// <summary>As wide as its words, and in two lines when they are many.</summary>
    public void Show(string content)
    {
        group.Alpha = 1;
        label.Content = content;
        Rect.SetSizeAlong(0, MathF.Min(label.PreferredSize.X + padding.X, MostWidth));
        Rect.SetSizeAlong(1, label.PreferredSize.Y + padding.Y);
    }
}
