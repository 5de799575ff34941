using System.Collections;
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Animates the main camera. Without a camera, the step only waits.</summary>
abstract class CameraStep : TutorialStep
{
    [Authored] protected readonly float duration;
    [Authored] readonly float delay;
    [Authored] readonly EaseKind ease = EaseKind.Linear;
    Tween? tween;

    protected virtual bool WaitsUntilFinished => true;
    protected abstract Tween Move(Camera camera);

    public override IEnumerator Run()
    {
        yield return Wait.Seconds(delay);
        if (Cameras.Main is { } camera)
        {
            tween?.Kill();
            tween = Move(camera).Ease(ease).On(camera);
        }
        if (WaitsUntilFinished)
            yield return Wait.Seconds(duration);
    }
}

sealed class TutorialCameraMoveStep : CameraStep
{
    [Authored] readonly Vector3 startPosition;
    [Authored] readonly Vector3 targetPosition;

    protected override Tween Move(Camera camera) => camera.Transform.TweenMove(targetPosition, duration).From(startPosition);
}

sealed class TutorialCameraZoomStep : CameraStep
{
    [Authored] readonly float startZoom;
    [Authored] readonly float endZoom;
    [Authored] readonly bool waitUntilFinished = true;

    protected override bool WaitsUntilFinished => waitUntilFinished;
    protected override Tween Move(Camera camera) => Tween.Value(startZoom, endZoom, duration, size => camera.OrthographicSize = size);
}
