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

    /// <summary>Where it was asked only to stop, living particles run out.</summary>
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

sealed class PlaySound : AbstractAnimationStepSingleShot
{
    [Authored] AudioSource audioSource = null!;

    protected override void OnStartAnimation() => audioSource.Play();
}

/// <summary>Calls what the file has wired.</summary>
sealed class PlayEngineEvent : AbstractAnimationStepSingleShot
{
    [Authored] ActionList executeOnEvent = new();

    protected override void OnStartAnimation() => executeOnEvent.Invoke();
}

sealed class SetAnimatorInteger : AbstractAnimationStepSingleShot
{
    /// <summary>0: this step does not hold the animator.</summary>
    float speedBefore;

    [Authored] Animator animator = null!;
    [Authored] string name = "";
    [Authored] int value;

    public override bool HasDependents => true;

    protected override void OnStartAnimation()
    {
        animator.SetInteger(name, value);
        animator.Enabled = true;
    }

    /// <summary>
    /// Holds the animator only while it still does what this step wanted. Of several such steps one holds it, and lets it go on whatever
    /// it does by then: it would stand still for ever.
    /// </summary>
    public override void OnPauseDependents(bool paused)
    {
        if (!paused && speedBefore > 0) (animator.Speed, speedBefore) = (speedBefore, 0);
        else if (paused && animator.Speed > 0 && animator.GetInteger(name) == value) (speedBefore, animator.Speed) = (animator.Speed, 0);
    }

    public override void OnStopDependents(bool forceStop) => animator.Enabled = false;
}

/// <summary>Fades evenly. The eases that a file may name have no effect.</summary>
sealed class SetColor : AbstractAnimationStepWithDuration
{
    static readonly string[] easeNames = ["R", "G", "B", "A"];

    [Authored] bool useStartColor = true;
    [Authored] Color startColor, endColor;
    [Authored] SpriteRenderer? optionalSpriteRenderer;
    [Authored] Graphic? optionalGraphic;
    [Authored] Material? optionalMaterial;
    [Authored] CanvasGroup? optionalCanvasGroup;

    protected override string[] EaseNames => easeNames;

    protected override void OnStartAnimation()
    {
        base.OnStartAnimation();
        if (useStartColor) Set(startColor);
        else startColor = Get();
    }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        bool runs = base.UpdateAnimation(delta, out rest);
        Set(Color.Lerp(startColor, endColor, Math.Clamp(NormalizedTime, 0, 1)));
        return runs;
    }

    void Set(Color color)
    {
        if (optionalSpriteRenderer != null) optionalSpriteRenderer.Color = color;
        if (optionalGraphic != null) optionalGraphic.Color = color;
        optionalMaterial?.SetColor(MainColor, color);
        if (optionalCanvasGroup != null) optionalCanvasGroup.Alpha = color.A;
    }

    Color Get()
    {
        if (optionalSpriteRenderer != null) return optionalSpriteRenderer.Color;
        if (optionalGraphic != null) return optionalGraphic.Color;
        if (optionalMaterial != null) return optionalMaterial.GetColor(MainColor);
        return optionalCanvasGroup != null ? Color.White.WithAlpha(optionalCanvasGroup.Alpha) : Color.Clear;
    }

    static readonly int MainColor = Material.Id("_Color");
}

/// <summary>Colours all pictures of the container: who comes out of a hole comes out of the dark.</summary>
sealed class SetTint : AbstractAnimationStepWithDuration
{
    [Authored] Color startColor = Color.White, endColor = Color.White;

    protected override string[] EaseNames { get; } = ["Color"];

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        bool runs = base.UpdateAnimation(delta, out rest);
        var color = Color.Lerp(startColor, endColor, Math.Clamp(NormalizedTime, 0, 1));
        foreach (var renderer in Container.Renderers)
            if (renderer is SpriteRenderer picture) picture.Color = color;
        return runs;
    }
}

/// <summary>Hangs the step's object somewhere else.</summary>
sealed class SetParent : AbstractAnimationStepSingleShot
{
    [Authored] ParentSettings parentSettings;
    [Authored] Transform? optionalParent;
    [Authored] bool worldPositionStays = true;

    protected override void OnStartAnimation()
    {
        var parent = ItemAnimationUtils.GetParentTransform(Transform, parentSettings, optionalParent, TargetId);
        if (parent != Transform) ItemAnimationUtils.SetParentTransform(Transform, parent, Container, worldPositionStays);
    }
}

sealed class SetVisible : AbstractAnimationStepSingleShot
{
    [Authored] bool visible;

    protected override void OnStartAnimation() => Container.Visible = visible;
}

sealed class DebugOutput : AbstractAnimationStepSingleShot
{
    [Authored] string debugMessage = "";
    [Authored] Severity severity;

    /// <summary>Verbose lines are never written, so by default it keeps silent.</summary>
    [Authored] bool onlyInVerbose = true;

    protected override void OnStartAnimation()
    {
        if (!onlyInVerbose) ItemAnimationServices.Logger.Log(debugMessage, Container, severity);
    }
}
