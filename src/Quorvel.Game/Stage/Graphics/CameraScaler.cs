using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Graphics;

/// <summary>Keeps the reference resolution's full width in view. Narrower screens show more above and below.</summary>
public class CameraScaler : Component
{
    [Authored] Vector2 referenceResolution = new(1080, 1920);
    float defaultOrthographicSize;

    [Authored(From = Search.Self)] protected Camera camera = null!;

    protected override void OnCreated() => defaultOrthographicSize = camera.OrthographicSize;

    // The window may be resized at any time, for example during a battle.
    protected override void OnEnabled() => Screen.Changed += UpdateCamera;
    protected override void OnDisabled() => Screen.Changed -= UpdateCamera;

    protected override void OnStart() => UpdateCamera();

    /// <summary>The orthographic size at which the full reference width is in view.</summary>
    protected float FullSize => defaultOrthographicSize * MathF.Max(1, referenceResolution.X / referenceResolution.Y / camera.Aspect);

    protected virtual void UpdateCamera() => camera.OrthographicSize = FullSize;
}
