using Quorvel.Engine;

namespace Quorvel.Map;

/// <summary>Draws children that are lower on the screen in front of the others.</summary>
sealed class DepthOrder : UiBehaviour
{
    protected override void OnLateUpdate(float dt)
    {
        for (int i = 1; i < Transform.ChildCount; i++)
            if (((RectTransform)Transform.GetChild(i)).AnchoredPosition.Y > ((RectTransform)Transform.GetChild(i - 1)).AnchoredPosition.Y)
                Transform.GetChild(i).SiblingIndex = i - 1;
    }
}
