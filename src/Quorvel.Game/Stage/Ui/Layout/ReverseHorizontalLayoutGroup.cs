using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A row from right to left, with the first child at the right edge.</summary>
public sealed class ReverseHorizontalLayoutGroup() : LinearGroup(Horizontal)
{
    const int Horizontal = 0;

    public override void SetLayoutHorizontal()
    {
        var total = Total(Horizontal);
        float width = Rect.Size.X, surplus = width - total.Preferred, alignment = AlignmentAlong(Horizontal);
        float position = Padding.Z, flexMultiplier = 0;
        if (surplus > 0 && total.Flexible > 0)
            flexMultiplier = surplus / total.Flexible;
        else if (surplus > 0)
            position += alignment * surplus;
        float reach = Maths.InverseLerp(total.Min, total.Preferred, width);

        foreach (var child in LayoutChildren)
        {
            var (size, scale) = (ChildSize(child, Horizontal), ScaleOf(child, Horizontal));
            float length = Maths.Lerp(size.Min, size.Preferred, reach) + size.Flexible * flexMultiplier;
            // Children fill their share of the width only if they are expanded; otherwise they keep their own width within it.
            if ((ForceExpand & Axes.Horizontal) != 0)
                PlaceFromRight(child, position, length, scale);
            else
                PlaceFromRight(child, position + alignment * (length - child.Size.X), child.Size.X, scale);
            position += Spacing + scale * length;
        }

        void PlaceFromRight(RectTransform child, float at, float length, float scale) =>
            Place(child, Horizontal, width - at - length * scale, length, scale);
    }
}
