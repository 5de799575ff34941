using Quorvel.Engine;

namespace Quorvel.VisualEffects;

/// <summary>Copies the transform of one object to another in every frame.</summary>
sealed class VFX_LinkTransform : Component
{
    [Authored] Transform source = null!, target = null!;

    protected override void OnLateUpdate(float dt) =>
        (target.Position, target.Rotation, target.LocalScale) = (source.Position, source.Rotation, source.LocalScale);
}
