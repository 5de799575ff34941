using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A scroll view that can scroll an element into view, by the shortest distance.</summary>
public sealed class ScrollRectWithFocus : ScrollView
{
    public void FocusOnTransform(RectTransform focusTarget, int scrollBuffer) => FocusOnTransform(focusTarget, scrollBuffer, scrollBuffer);

    public void FocusOnTransform(RectTransform focusTarget, int scrollBufferTop, int scrollBufferBottom)
    {
        var view = Rect.Rect;
        var targetY = Rect.InverseTransformPoint(focusTarget.Position).Y;
        var below = view.Min.Y - (targetY + focusTarget.Rect.Min.Y - scrollBufferBottom);
        var above = targetY + focusTarget.Rect.Max.Y + scrollBufferTop - view.Max.Y;
        if (below > 0)
            Content!.AnchoredPosition += new Vector2(0, below);
        else if (above > 0)
            Content!.AnchoredPosition -= new Vector2(0, above);
    }
}
