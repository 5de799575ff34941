using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Graphics;

/// <summary>Keeps the width of the design in view: a screen that is narrower sees more above and below.</summary>
public class CameraScaler : Component
{
    [Authored] Vector2 referenceResolution = new(1080, 1920);
    float defaultOrthographicSize;

    [Authored(From = Search.Self)] protected Camera camera = null!;

    protected override void OnCreated() => defaultOrthographicSize = camera.OrthographicSize;

    // Whoever makes his window narrower in the middle of a battle still wants to see all of it.
    protected override void OnEnabled() => Screen.Changed += UpdateCamera;
    protected override void OnDisabled() => Screen.Changed -= UpdateCamera;

    protected override void OnStart() => UpdateCamera();

    /// <summary>The orthographic size in which the whole design is seen.</summary>
    protected float FullSize => defaultOrthographicSize * MathF.Max(1, referenceResolution.X / referenceResolution.Y / camera.Aspect);

    protected virtual void UpdateCamera() => camera.OrthographicSize = FullSize;
}
