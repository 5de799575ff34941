using Quorvel.Engine;

namespace Quorvel.VisualEffects;

/// <summary>Changes one object for another when the particles have come to their end.</summary>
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
