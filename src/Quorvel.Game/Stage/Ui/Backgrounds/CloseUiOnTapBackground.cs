using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Closes a popup on a tap outside of it, but not after a drag.</summary>
public sealed class CloseUiOnTapBackground : Component, IPointerClick
{
    [Authored(From = Search.Parents)] UiPresenter? parentPresenter;

    public void OnPointerClick(PointerEvent e)
    {
        float threshold = PointerSystem.Current.DragThreshold;
        if (IsActiveAndEnabled && Vector2.DistanceSquared(e.Position, e.PressPosition) <= threshold * threshold)
            parentPresenter?.Close();
    }
}
