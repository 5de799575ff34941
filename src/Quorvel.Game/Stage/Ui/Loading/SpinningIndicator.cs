using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Rotates clockwise, starting upright each time it is enabled.</summary>
public sealed class SpinningIndicator : Component
{
    [Authored] float degreesPerSecond = -50;

    protected override void OnEnabled() => Transform.LocalRotation = Quaternion.Identity;

    protected override void OnUpdate(float dt) => Transform.Rotate(new(0, 0, degreesPerSecond * dt));
}
