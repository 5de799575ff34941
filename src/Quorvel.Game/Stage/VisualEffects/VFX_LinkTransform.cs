using Quorvel.Engine;

namespace Quorvel.VisualEffects;

/// <summary>Keeps one object where another one is, as if it hung there.</summary>
sealed class VFX_LinkTransform : Component
{
    [Authored] Transform source = null!, target = null!;

    protected override void OnLateUpdate(float dt) =>
        (target.Position, target.Rotation, target.LocalScale) = (source.Position, source.Rotation, source.LocalScale);
}
