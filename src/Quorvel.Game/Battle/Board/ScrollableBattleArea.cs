using Quorvel.Engine;

namespace Quorvel.Battle;

/// <summary>Sets the camera's scroll range. Its sprite is never drawn; it only defines the size.</summary>
public sealed class ScrollableBattleArea : Component
{
    [Authored(From = Search.Self)] SpriteRenderer scrollableArea = null!;

    /// <summary>The camera's initial Y position.</summary>
    [Authored] float cameraStartPosition;

    [Inject] readonly BattleCamera battleCamera = null!;
    [Inject] readonly BattleInitModel battleInitModel = null!;

    protected override void OnCreated() => scrollableArea.Enabled = false;

    /// <summary>In OnStart, as the camera has determined its own size by then.</summary>
    protected override void OnStart()
    {
        // A single board always fits on the screen.
        var sprite = scrollableArea.Sprite!;
        var isScrollable = battleInitModel.HasConfig() && !battleInitModel.GetConfig().IsPveBattle;
        battleCamera.Init(cameraStartPosition, isScrollable ? sprite.Size.Y / sprite.PixelsPerUnit * Transform.LocalScale.Y : 0);
    }
}
