using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.VisualEffects;

/// <summary>Spreads the given number of bursts evenly over the effect's duration.</summary>
sealed class VFX_ParticleCycleIntervalSetter : Component, IVFXSetter
{
    [Authored] ParticleSystem sourceParticleSystem = null!;
    [Authored] int cycle = 1;

    /// <summary>Seconds.</summary>
    [Authored] float psDuration = 1;

    protected override void OnEnabled() => SetEmissionBurst();

    public void Set(object value)
    {
        cycle = (int)value;
        SetEmissionBurst();
    }

    void SetEmissionBurst()
    {
        sourceParticleSystem.Duration = psDuration;
        sourceParticleSystem.Bursts[0] = sourceParticleSystem.Bursts[0] with { Cycles = cycle, Interval = psDuration / Math.Max(1, cycle) };
    }
}
