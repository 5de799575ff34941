using Quorvel.Engine;
using Quorvel.Graphics;

namespace Quorvel.Battle;

/// <summary>Lets one finger scroll a battle that is taller than the screen: softly at the ends, and coasting when it is let go.</summary>
public sealed class BattleCamera : Component
{
    /// <summary>What is left of the speed, and what is taken back at the ends, is authored for frames of this length.</summary>
    const float AuthoredFramesPerSecond = 60;

    /// <summary>Pixels a second.</summary>
    const float StandingStill = 1;

    [Authored] Camera cam = null!;
    [Authored] CameraScalerZoomIn? cameraScalerZoomIn;
    [Authored] UnitInteractionController? unitInteractionController;

    /// <summary>What is left of the speed after each frame without a finger.</summary>
    [Authored] float dampen = 0.9f;

    /// <summary>How much of what lies beyond the end is taken back.</summary>
    [Authored] float overStretchingFactor = 0.2f;

    // Margins of the area, in world units.
    [Authored] float boundaryTop;
    [Authored] float boundaryBottom;

    readonly List<Finger> fingers = [];
    float scrollHeightHalf;
    float cameraWorldHeight;

    /// <summary>Pixels a second.</summary>
    float velocity;

    /// <summary>The view has found its place: what hangs on its edges can find theirs.</summary>
    public event Action? OnCameraInitialized;

    public Camera Camera => cam;
    public float WorldBoundaryTop => CameraHalfWorldHeight - boundaryTop;
    public float WorldBoundaryBottom => -(CameraHalfWorldHeight + boundaryBottom);

    float CameraHalfWorldHeight => cameraWorldHeight * 0.5f;

    /// <summary>Positive when the view looks over the upper end of the area.</summary>
    float OverTop => cam.Transform.Position.Y + CameraHalfWorldHeight - scrollHeightHalf - boundaryTop;

    /// <summary>Negative when the view looks over the lower end of the area.</summary>
    float OverBottom => cam.Transform.Position.Y - CameraHalfWorldHeight + scrollHeightHalf - boundaryBottom;

    /// <param name="startPos">The height at which the camera begins.</param>
    /// <param name="scrollHeight">Of the whole area, around 0.</param>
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
        // Nobody has said yet how tall the area is.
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

    /// <summary>The area follows the finger, so the camera goes the other way.</summary>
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

        // A long frame would pull the view far past the end.
        MoveTo(cam.Transform.Position.Y - (MathF.Sign(over) * MathF.Min(pull, MathF.Abs(over))));
    }

    void MoveTo(float y) => cam.Transform.Position = cam.Transform.Position with { Y = y };
}
