using Quorvel.Engine;

namespace Quorvel.VisualEffects;

/// <summary>Replaces one object by another when the particle system has ended.</summary>
sealed class VFX_OnOffOverPsDuration : Component
{
    [Authored] ParticleSystem ps = null!;
    [Authored] SceneObject offObject = null!, onObject = null!;

    float psDuration;

    protected override void OnEnabled() => psDuration = ps.Duration;

    protected override void OnUpdate(float dt)
    {
        bool isOver = Maths.Approximately(ps.Time, psDuration);
        offObject.SetActive(!isOver);
        onObject.SetActive(isOver);
    }
}
