using Quorvel.Engine;
using Quorvel.Graphics;

namespace Quorvel.Battle;

/// <summary>Scrolls a battle that is taller than the screen by dragging, with elastic ends and inertia.</summary>
public sealed class BattleCamera : Component
{
    /// <summary>The frame rate for which <see cref="dampen"/> and <see cref="overStretchingFactor"/> are authored.</summary>
    const float AuthoredFramesPerSecond = 60;

    /// <summary>Pixels per second.</summary>
    const float StandingStill = 1;

    [Authored] Camera cam = null!;
    [Authored] CameraScalerZoomIn? cameraScalerZoomIn;
    [Authored] UnitInteractionController? unitInteractionController;

    /// <summary>Share of the speed that remains after each frame without a finger.</summary>
    [Authored] float dampen = 0.9f;

    /// <summary>Share of the overscroll that is taken back in each frame.</summary>
    [Authored] float overStretchingFactor = 0.2f;

    // Margins of the area, in world units.
    [Authored] float boundaryTop;
    [Authored] float boundaryBottom;

    readonly List<Finger> fingers = [];
    float scrollHeightHalf;
    float cameraWorldHeight;

    /// <summary>Pixels per second.</summary>
    float velocity;

    /// <summary>Raised when the view has its position, so that elements attached to its edges can be placed.</summary>
    public event Action? OnCameraInitialized;

    public Camera Camera => cam;
    public float WorldBoundaryTop => CameraHalfWorldHeight - boundaryTop;
    public float WorldBoundaryBottom => -(CameraHalfWorldHeight + boundaryBottom);

    float CameraHalfWorldHeight => cameraWorldHeight * 0.5f;

    /// <summary>Positive while the view extends beyond the area's upper end.</summary>
    float OverTop => cam.Transform.Position.Y + CameraHalfWorldHeight - scrollHeightHalf - boundaryTop;

    /// <summary>Negative while the view extends beyond the area's lower end.</summary>
    float OverBottom => cam.Transform.Position.Y - CameraHalfWorldHeight + scrollHeightHalf - boundaryBottom;

    /// <param name="startPos">The camera's initial Y position.</param>
    /// <param name="scrollHeight">Height of the whole area, which is centred on 0.</param>
    public void Init(float startPos, float scrollHeight)
    {
        scrollHeightHalf = scrollHeight * 0.5f;
        cameraWorldHeight = cam.ViewportToWorld(new(1, 1, 1)).Y - cam.ViewportToWorld(new(0, 0, 0)).Y;
        MoveTo(startPos);

        var isTallerThanArea = OverTop > 0 && OverBottom < 0;
        Enabled = scrollHeightHalf > CameraHalfWorldHeight && !isTallerThanArea;
        if (!isTallerThanArea)
            CheckMinMax();

        OnCameraInitialized?.Invoke();
        cameraScalerZoomIn?.SetStartPosition();
    }

    protected override void OnCreated()
    {
        // Init has not set the area's height yet.
        if (scrollHeightHalf == 0)
            Enabled = false;
    }

    protected override void OnUpdate(float dt)
    {
        if (unitInteractionController is { IsInteractingWithUnit: true })
            return;

        TouchInput.GetFingers(fingers, ignoreStartedOverUi: true);
        if (fingers.Count == 0 || fingers[0] is { Set: false, Up: false })
            Coast(dt);
        else if (fingers[0].Up || fingers[0].ScreenDelta != default)
            MoveBy(fingers[0].ScreenDelta.Y, dt);
    }

    void Coast(float dt)
    {
        if (MathF.Abs(velocity) < StandingStill)
            return;

        MoveBy(velocity * dt, dt);
        velocity *= MathF.Pow(dampen, dt * AuthoredFramesPerSecond);
    }

    /// <summary>The area follows the finger, so the camera moves the opposite way.</summary>
    void MoveBy(float pixels, float dt)
    {
        MoveTo(cam.Transform.Position.Y - (pixels * cameraWorldHeight / cam.PixelRect.Height));
        velocity = dt > 0 ? pixels / dt : 0;
        CheckMinMax(dt * AuthoredFramesPerSecond);
    }

    void CheckMinMax(float frames = 1)
    {
        var over = OverTop > 0 ? OverTop : MathF.Min(OverBottom, 0);
        if (over == 0)
            return;

        var pull = cameraWorldHeight * (1 - (1 / ((MathF.Abs(over) * overStretchingFactor * frames / cameraWorldHeight) + 1)));

        // Clamped, as a long frame would pull the view far past the end.
        MoveTo(cam.Transform.Position.Y - (MathF.Sign(over) * MathF.Min(pull, MathF.Abs(over))));
    }

    void MoveTo(float y) => cam.Transform.Position = cam.Transform.Position with { Y = y };
}
