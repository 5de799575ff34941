using Quorvel.Battle;
using Quorvel.Engine;

namespace Quorvel.BattleView;

/// <summary>Tells the camera how tall the battle is. Its sprite only measures.</summary>
public sealed class ScrollableBattleArea : Component
{
    [Authored(From = Search.Self)] SpriteRenderer scrollableArea = null!;

    /// <summary>The height at which the camera begins.</summary>
    [Authored] float cameraStartPosition;

    [Inject]
    internal void Inject(BattleCamera battleCamera)
    {
        scrollableArea.Enabled = false;
        var sprite = scrollableArea.Sprite!;
        battleCamera.Init(cameraStartPosition, sprite.Size.Y / sprite.PixelsPerUnit * Transform.LocalScale.Y);
    }
}
