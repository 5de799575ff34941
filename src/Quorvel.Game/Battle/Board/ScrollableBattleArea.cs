using Quorvel.Engine;

namespace Quorvel.Battle;

/// <summary>Tells the camera how tall the battle is. Its sprite only measures.</summary>
public sealed class ScrollableBattleArea : Component
{
    [Authored(From = Search.Self)] SpriteRenderer scrollableArea = null!;

    /// <summary>The height at which the camera begins.</summary>
    [Authored] float cameraStartPosition;

    [Inject] readonly BattleCamera battleCamera = null!;

    protected override void OnCreated() => scrollableArea.Enabled = false;

    /// <summary>The camera has taken its own measure by now.</summary>
    protected override void OnStart()
    {
        var sprite = scrollableArea.Sprite!;
        battleCamera.Init(cameraStartPosition, sprite.Size.Y / sprite.PixelsPerUnit * Transform.LocalScale.Y);
    }
}
