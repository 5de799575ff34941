using Quorvel.Audio;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

// Steps that know the game's sounds, characters and looks.

/// <summary>Plays sounds for animations, which have no services of their own.</summary>
sealed class TriggerSoundEffectContainer : Component
{
    [Inject] IAudioService audioService = null!;

    public void Play(AudioContainer container) => audioService.PlaySoundEffect(container);
}

sealed class TriggerSoundEffect : AbstractAnimationStepSingleShot
{
    [Authored] AudioContainer container = null!;
    [Authored] TriggerSoundEffectContainer soundEffectPlayer = null!;

    protected override void OnStartAnimation() => soundEffectPlayer.Play(container);
}

public abstract class AbstractAnimationPlayAnimator : AbstractAnimationStepSingleShot
{
    [Authored] public Animator? Animator { get; set; }
}

sealed class PlayUnitAnimation : AbstractAnimationPlayAnimator
{
    [Authored] Animations.UnitAnimations unitAnimation;

    protected override void OnStartAnimation() => Animations.Play(Animator, unitAnimation);
}

sealed class PlayMonsterAnimation : AbstractAnimationPlayAnimator
{
    [Authored] Animations.MonsterAnimations monsterAnimation;

    protected override void OnStartAnimation() => Animations.Play(Animator, monsterAnimation);
}

sealed class PlayPathEffectAnimation : AbstractAnimationPlayAnimator
{
    [Authored] Animations.PathEffectAnimations pathEffectAnimation;

    protected override void OnStartAnimation() => Animations.Play(Animator, pathEffectAnimation);
}

/// <summary>On whatever look is shown.</summary>
sealed class PlayCurrentMVAnimator : AbstractAnimationStepSingleShot
{
    [Authored] MultiVisualizationView? multiVisualizationView;
    [Authored] string name = "";
    [Authored] int value;

    protected override void OnStartAnimation()
    {
        if (multiVisualizationView == null)
            Diagnostics.Error($"MultiVisualizationView on '{LoggerUtils.GetPath(Container.Transform)}' is null!", Container.Owner);
        else multiVisualizationView.CurrentAnimator?.SetInteger(name, value);
    }
}

/// <summary>Makes the monster move that the item flies at.</summary>
sealed class SetTargetMonsterAnimator : AbstractAnimationStepSingleShot
{
    [Authored] Animations.MonsterAnimations animation;

    protected override void OnStartAnimation() =>
        Animations.Play(TargetManager.FindTarget(TargetId)?.Get<MultiVisualizationView>()?.CurrentAnimator, animation);
}

sealed class SetSceneObjectActive : AbstractAnimationStepSingleShot
{
    [Authored] SceneObject sceneObject = null!;
    [Authored] bool shouldBeActive;

    protected override void OnStartAnimation() => sceneObject.SetActive(shouldBeActive);
}

/// <summary>Lets a pause or a stop of the container reach every animator and particle below it.</summary>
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

    /// <summary>The first time everything is as the file has it; later a stop may have switched it off.</summary>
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

/// <summary>Keeps the look that is shown waiting at its <see cref="Manual"/> step until this one is stopped.</summary>
sealed class KeepAliveChildManual : AbstractAnimationStep
{
    Manual? manual;

    public override bool IsIndeterminableLength => true;

    protected override void OnStartAnimation()
    {
        manual = null;
        var view = Container.Find<MultiVisualizationView>();
        if (view == null) ItemAnimationServices.Logger.LogError("multiVisualizationView is null", Container);
        else if (view.CurrentVisualization == null) ItemAnimationServices.Logger.LogError("CurrentVisualization is null", Container);
        else manual = view.CurrentItemAnimationContainer?.Animation.GetFirst<Manual>();
    }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        rest = 0;
        return true;
    }

    protected override void OnStopAnimation() => manual?.SetFinished();
}

/// <summary>Until the look that was shown at the start has ended, and has gone where it goes then.</summary>
sealed class WaitForChildContainer : AbstractAnimationStep
{
    AbstractItemAnimationContainer? child;
    bool childHasStopped;

    protected override void OnStartAnimation()
    {
        (child, childHasStopped) = (null, true);
        var view = Container.Find<MultiVisualizationView>();
        if (view == null) return;
        if (view.CurrentVisualization == null) ItemAnimationServices.Logger.LogError("CurrentVisualization is null", Container, dump: true);
        else if (view.CurrentItemAnimationContainer == null) ItemAnimationServices.Logger.LogError("child is null", Container, dump: true);
        else (child, childHasStopped) = (view.CurrentItemAnimationContainer, false);
    }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        rest = delta;
        if (!child.IsAlive()) return false;
        if (childHasStopped)
            return child!.ActionOnFinish switch
            {
                ActionOnFinish.Pool => !child.IsPooled,
                ActionOnFinish.Destroy => true,
                _ => false
            };
        childHasStopped = !child!.IsPlaying;
        return true;
    }
}
