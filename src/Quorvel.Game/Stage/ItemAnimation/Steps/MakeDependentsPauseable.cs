using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Applies pausing and stopping the container to all animators and particle systems below it.</summary>
sealed class MakeDependentsPauseable : AbstractAnimationStepSingleShot
{
    List<Animator>? animators;
    List<ParticleSystem>? particleSystems;

    public override bool HasDependents => true;

    void Collect()
    {
        if (animators != null) return;
        Container.FindAll(animators = []);
        Container.FindAll(particleSystems = []);
    }

    /// <summary>Re-enables what an earlier stop has disabled. The lists don't exist before the first pause or stop.</summary>
    protected override void OnStartAnimation()
    {
        if (animators == null) return;
        foreach (var a in animators) a.Enabled = true;
        foreach (var p in particleSystems!)
            if (p.PlayOnAwake) p.Play();
    }

    public override void OnPauseDependents(bool paused)
    {
        Collect();
        foreach (var a in animators!) a.Enabled = !paused;
        foreach (var p in particleSystems!)
            if (paused) p.Pause();
            else p.Play();
    }

    public override void OnStopDependents(bool forceStop)
    {
        Collect();
        foreach (var p in particleSystems!) p.Stop(clear: true);
        foreach (var a in animators!) a.Enabled = false;
    }
}
