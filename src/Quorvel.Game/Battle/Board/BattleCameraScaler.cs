using Quorvel.Engine;
using Quorvel.Graphics;

namespace Quorvel.Battle;

/// <summary>
/// Zooms in on the only board of a battle against monsters, as far as its width allows; a duel needs
/// room for two. The board's middle keeps its place on the screen.
/// </summary>
public sealed class BattleCameraScaler : CameraScalerZoomIn
{
    /// <summary>World units, including what stands at the ends of the paths.</summary>
    const float BoardWidth = 8.9f;

    /// <summary>Limits the zoom in wide windows, which have room beside the board, but not above and below it.</summary>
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
