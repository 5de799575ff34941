using Quorvel.Engine;
using Quorvel.Graphics;

namespace Quorvel.Battle;

/// <summary>
/// A duel needs room for two boards. Whoever plays alone has one, and the camera closes in on it, as far as its width allows: the board's
/// middle stays where it is on the screen.
/// </summary>
public sealed class BattleCameraScaler : CameraScalerZoomIn
{
    /// <summary>World units: the paths, and what stands at their ends.</summary>
    const float BoardWidth = 8.9f;

    /// <summary>A wide window has room beside the board, but not above and below it.</summary>
    const float Closest = 1 / 1.35f;

    const float MiddleOfBoard = 1.6f;

    [Inject] readonly BattleInitModel battleInitModel = null!;

    protected override void UpdateCamera()
    {
        base.UpdateCamera();
        if (!battleInitModel.HasConfig() || !battleInitModel.GetConfig().IsPveBattle)
            return;

        var share = Math.Clamp(BoardWidth / (2 * FullSize * camera.Aspect), Closest, 1);
        camera.OrthographicSize *= share;
        camera.Transform.Position = camera.Transform.Position with { Y = MiddleOfBoard * (1 - share) };
    }
}
