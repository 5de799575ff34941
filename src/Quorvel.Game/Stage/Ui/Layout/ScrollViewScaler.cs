using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Shrinks what is scrolled away from the middle of a row.</summary>
public sealed class ScrollViewScaler : UiBehaviour
{
    /// <summary>The size of whatever is far away.</summary>
    [Authored] Vector3 endScaleFactor = Vector3.One;

    /// <summary>Between them things shrink. Measured in their own widths.</summary>
    [Authored] float distanceFromOriginScaleStart, distanceFromOriginScaleEnd = 1;

    [Authored(From = Search.Self)] ScrollView scrollView = null!;

    protected override void OnCreated() => scrollView.OnValueChanged.Add(_ => ScaleElements());

    /// <summary>By itself at each scroll; whoever fills the row calls it once.</summary>
    public void ScaleElements()
    {
        var content = scrollView.Content!;
        for (int i = 0; i < content.ChildCount; i++)
            if (content.GetChild(i) is RectTransform element)
                ScaleElement(element);
    }

    void ScaleElement(RectTransform element)
    {
        var distance = MathF.Abs(Rect.InverseTransformPoint(element.Position).X - Rect.Rect.Center.X) / element.Rect.Width;
        element.LocalScale = Vector3.Lerp(Vector3.One, endScaleFactor, Maths.InverseLerp(distanceFromOriginScaleStart, distanceFromOriginScaleEnd, distance));
    }
}
