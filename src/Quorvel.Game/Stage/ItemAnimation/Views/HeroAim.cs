using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>
/// Heroes stand upright and are drawn aiming right. The battle turns an empty object until its downward side points at the target; this
/// makes a pose of it: the whole figure faces left or right, and only what it aims with is turned.
/// </summary>
sealed class HeroAim : Component
{
    [Authored] Transform direction = null!;
    [Authored] Transform turn = null!;

    /// <summary>Degrees up and down.</summary>
    [Authored] float limit = 50;

    /// <summary>After the battle has turned the direction, before anything is drawn.</summary>
    protected override void OnLateUpdate(float dt)
    {
        var aim = -direction.Up;
        bool isLeft = aim.X < 0;
        float angle = MathF.Atan2(aim.Y, MathF.Abs(aim.X)) * 180 / MathF.PI;
        Transform.LocalScale = new(isLeft ? -1 : 1, 1, 1);
        turn.LocalEuler = new(0, 0, Math.Clamp(angle, -limit, limit));
    }
}
