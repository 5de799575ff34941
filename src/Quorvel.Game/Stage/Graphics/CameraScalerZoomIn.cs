using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Graphics;

/// <summary>Starts with a wider view and zooms in on the scene.</summary>
public class CameraScalerZoomIn : CameraScaler
{
    /// <summary>The fraction by which a curve value of 1 widens the view.</summary>
    [Authored] float zoomIncreaseAtStart;
    [Authored] float zoomDurationSeconds;
    [Authored] Curve? zoomCurve;
    [Authored] bool autoStart;
    [Authored] bool setStartPositionOnStart = true;
    [Authored] ActionList onZoomInComplete = new();

    float currentTime;
    bool playing;

    /// <summary>The position on the curve. 1, its end, until a start position is set.</summary>
    float share = 1;

    [AuthoredAction]
    public void ZoomIn() => (playing, currentTime) = (true, 0);

    public void SetStartPosition() => UpdateCamera(0);

    protected override void OnStart()
    {
        playing |= autoStart;
        UpdateCamera(setStartPositionOnStart ? 0 : share);
    }

    protected override void OnUpdate(float dt)
    {
        if (!playing)
            return;

        if (currentTime < zoomDurationSeconds)
        {
            currentTime = MathF.Min(currentTime + dt, zoomDurationSeconds);
            UpdateCamera(currentTime / zoomDurationSeconds);
            return;
        }

        playing = false;
        onZoomInComplete.Invoke();
    }

    void UpdateCamera(float newShare)
    {
        share = newShare;
        UpdateCamera();
    }

    protected override void UpdateCamera()
    {
        base.UpdateCamera();
        if (zoomCurve is not null)
            camera.OrthographicSize *= 1 + (zoomCurve.Evaluate(share) * zoomIncreaseAtStart);
    }
}

public sealed record CameraScalerZoomInMessage : IMessage;

/// <summary>Zooms in on <see cref="CameraScalerZoomInMessage"/>.</summary>
public sealed class CameraScalerZoomInListener : Component
{
    [Authored(From = Search.Self)] CameraScalerZoomIn cameraScalerZoomIn = null!;
    IMessageHubService messageHubService = null!;

    [Inject]
    internal void Inject(IMessageHubService messageHubService)
    {
        this.messageHubService = messageHubService;
        messageHubService.Subscribe<CameraScalerZoomInMessage>(_ => cameraScalerZoomIn.ZoomIn(), this);
    }

    protected override void OnDestroyed() => messageHubService?.UnsubscribeAll(this);
}
