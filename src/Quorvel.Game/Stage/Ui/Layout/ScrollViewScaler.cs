using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Shrinks the elements of a row the further they are scrolled away from its middle.</summary>
public sealed class ScrollViewScaler : UiBehaviour
{
    /// <summary>The scale from the end distance on.</summary>
    [Authored] Vector3 endScaleFactor = Vector3.One;

    /// <summary>The distances between which elements shrink, in multiples of their own width.</summary>
    [Authored] float distanceFromOriginScaleStart, distanceFromOriginScaleEnd = 1;

    [Authored(From = Search.Self)] ScrollView scrollView = null!;

    protected override void OnCreated() => scrollView.OnValueChanged.Add(_ => ScaleElements());

    /// <summary>Runs automatically on scrolling. Call it after filling the row.</summary>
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
