using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Graphics;

/// <summary>Begins with a wider view and closes in on the scene.</summary>
public class CameraScalerZoomIn : CameraScaler
{
    /// <summary>The share by which the curve's 1 widens the view.</summary>
    [Authored] float zoomIncreaseAtStart;
    [Authored] float zoomDurationSeconds;
    [Authored] Curve? zoomCurve;
    [Authored] bool autoStart;
    [Authored] bool setStartPositionOnStart = true;
    [Authored] ActionList onZoomInComplete = new();

    float currentTime;
    bool playing;

    /// <summary>How much of the curve has been played: all of it, until somebody asks for its start.</summary>
    float share = 1;

    [AuthoredAction]
    public void ZoomIn() => (playing, currentTime) = (true, 0);

    public void SetStartPosition() => UpdateCamera(0);

    protected override void OnStart()
    {
        playing |= autoStart;
        if (setStartPositionOnStart)
            UpdateCamera(0);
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

/// <summary>Zooms in when somebody asks for it.</summary>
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
