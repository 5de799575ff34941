using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Garrison;

/// <summary>A look into the living garrison, through a camera of its own.</summary>
sealed class GarrisonWindow : UiBehaviour
{
    [Authored] Camera eye = null!;
    [Authored] RawImage picture = null!;

    /// <summary>Where in the castle it looks, whatever moves the window.</summary>
    [Authored] Vector3 place;

    protected override void OnEnabled()
    {
        float pixels = Screen.Width / 1080f;
        var texture = new RenderTexture((int)(Rect.Rect.Width * pixels), (int)(Rect.Rect.Height * pixels));
        texture.Create();
        eye.TargetTexture = texture;
        picture.Texture = texture;
    }

    protected override void OnDisabled()
    {
        picture.Texture = null;
        eye.TargetTexture?.Release();
        eye.TargetTexture = null;
    }

    protected override void OnLateUpdate(float dt) => eye.Transform.Position = place;
}
