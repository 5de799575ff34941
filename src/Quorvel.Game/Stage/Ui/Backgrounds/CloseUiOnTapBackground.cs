using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A tap beside a popup closes it. Whoever only wanted to scroll keeps it.</summary>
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
