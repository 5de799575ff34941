using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Makes a camera fill exactly this rectangle of the screen, like a window in the view.</summary>
public sealed class UiRectToCameraViewport : UiBehaviour
{
    [Authored] Camera? targetCamera;

    /// <summary>The area that the camera shows in full whatever the shape of the rectangle, in the camera's own units.</summary>
    [Authored] Vector2 targetSize = Vector2.One;

    protected override void OnEnabled() => targetCamera.Alive()?.Enabled = true;
    protected override void OnDisabled() => targetCamera.Alive()?.Enabled = false;
    protected override void OnRectSizeChanged() => UpdateCamera();

    /// <summary>Runs automatically when the size changes. Has to be called if the rectangle is only moved.</summary>
    public void UpdateCamera()
    {
        if (targetCamera.Alive() is not { } camera || Find<Canvas>(Search.Parents)?.RootCanvas is not { } canvas)
            return;
        Span<Vector3> corners = stackalloc Vector3[4];
        Rect.GetWorldCorners(corners);
        var (min, max) = (corners[0], corners[2]);
        if (canvas.Mode != CanvasMode.Overlay && canvas.Camera.Alive() is { } eye)
            (min, max) = (eye.WorldToScreen(min), eye.WorldToScreen(max));
        camera.Viewport = new(min.X / Screen.Width, min.Y / Screen.Height, (max.X - min.X) / Screen.Width, (max.Y - min.Y) / Screen.Height);
        camera.OrthographicSize = camera.Transform.LossyScale.X * 0.5f * MathF.Max(targetSize.Y, targetSize.X / camera.Aspect);
    }
}
