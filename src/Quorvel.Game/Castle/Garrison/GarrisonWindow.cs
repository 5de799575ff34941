using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Garrison;

/// <summary>Shows a live view of the garrison, rendered by a separate camera.</summary>
sealed class GarrisonWindow : UiBehaviour
{
    [Authored] Camera eye = null!;
    [Authored] RawImage picture = null!;

    /// <summary>The camera's fixed position in the castle, independent of the UI's layout.</summary>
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
