using Quorvel.Audio;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

// Steps that depend on the game's sounds, characters and looks.

/// <summary>Plays sounds for animation steps, which can't be injected with services.</summary>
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

/// <summary>Sets a parameter on the animator of the current look.</summary>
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

/// <summary>Plays an animation on the monster that is the item's target.</summary>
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
