using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>
/// Heroes stand upright and are drawn aiming right. The battle rotates an empty object until its downward side points at the target. This component
/// turns that into a pose: the hero as a whole faces left or right, and only its aiming part is rotated.
/// </summary>
sealed class HeroAim : Component
{
    [Authored] Transform direction = null!;
    [Authored] Transform turn = null!;

    /// <summary>The maximum angle upwards and downwards, in degrees.</summary>
    [Authored] float limit = 50;

    /// <summary>Runs after the battle has set the direction, and before drawing.</summary>
    protected override void OnLateUpdate(float dt)
    {
        var aim = -direction.Up;
        bool isLeft = aim.X < 0;
        float angle = MathF.Atan2(aim.Y, MathF.Abs(aim.X)) * 180 / MathF.PI;
        Transform.LocalScale = new(isLeft ? -1 : 1, 1, 1);
        turn.LocalEuler = new(0, 0, Math.Clamp(angle, -limit, limit));
    }
}
