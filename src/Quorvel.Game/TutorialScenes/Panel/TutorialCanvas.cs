using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Shows the controls of a tutorial's scene above all screens, but below the tutorial panel.</summary>
public sealed class TutorialCanvas : Component
{
    [Authored(From = Search.Self)] readonly Canvas canvas = null!;
    [Inject] readonly UiRoot uiRoot = null!;
    [Inject] readonly UiServiceSettings settings = null!;

    protected override void OnEnabled()
    {
        canvas.Mode = CanvasMode.Camera;
        canvas.Camera = uiRoot.UiCamera;
        canvas.SortingOrder = settings.BaseSortingOrderOf(UiLayers.Tutorial) - 1;
        canvas.PlaneDistance = settings.PlaneDistanceOf(UiLayers.Tutorial);
    }
}
