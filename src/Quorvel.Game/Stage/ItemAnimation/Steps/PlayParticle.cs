using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

sealed class PlayParticle : AbstractAnimationStepSingleShot
{
    public enum ParticleBehaviour { Play = 0, Stop = 1, StopAndClear = 2 }

    bool wasPaused;

    [Authored] ParticleSystem particleSystem = null!;
    [Authored] bool withChildren = true;
    [Authored] ParticleBehaviour behaviour;
    [Authored] bool waitForParticles;

    public override bool HasDependents => true;

    protected override void OnStartAnimation()
    {
        if (behaviour == ParticleBehaviour.Play) particleSystem.Play(withChildren);
        else StopParticleSystem();
    }

    /// <summary>Removes the living particles, except with <see cref="ParticleBehaviour.Stop"/>.</summary>
    void StopParticleSystem() => particleSystem.Stop(withChildren, clear: behaviour != ParticleBehaviour.Stop);

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        rest = delta;
        return waitForParticles && particleSystem.IsAlive(withChildren);
    }

    public override void OnPauseDependents(bool paused)
    {
        if (!particleSystem.IsAlive(withChildren)) return;
        if (paused)
        {
            wasPaused = particleSystem.IsPaused;
            particleSystem.Pause(withChildren);
        }
        else if (!wasPaused) particleSystem.Play(withChildren);
    }

    public override void OnStopDependents(bool forceStop)
    {
        if (particleSystem.IsAlive(withChildren)) StopParticleSystem();
    }
}
