using Quorvel.Engine;

namespace Quorvel.Battle;

/// <summary>Tells the camera how tall the battle is. Its sprite only measures.</summary>
public sealed class ScrollableBattleArea : Component
{
    [Authored(From = Search.Self)] SpriteRenderer scrollableArea = null!;

    /// <summary>The height at which the camera begins.</summary>
    [Authored] float cameraStartPosition;

    [Inject] readonly BattleCamera battleCamera = null!;
    [Inject] readonly BattleInitModel battleInitModel = null!;

    protected override void OnCreated() => scrollableArea.Enabled = false;

    /// <summary>The camera has taken its own measure by now.</summary>
    protected override void OnStart()
    {
        // A single board is always seen whole.
        var sprite = scrollableArea.Sprite!;
        var isScrollable = battleInitModel.HasConfig() && !battleInitModel.GetConfig().IsPveBattle;
        battleCamera.Init(cameraStartPosition, isScrollable ? sprite.Size.Y / sprite.PixelsPerUnit * Transform.LocalScale.Y : 0);
    }
}
