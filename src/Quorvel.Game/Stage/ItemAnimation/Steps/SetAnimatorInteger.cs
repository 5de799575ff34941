using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

sealed class SetAnimatorInteger : AbstractAnimationStepSingleShot
{
    /// <summary>The speed to restore; 0 unless this step has paused the animator.</summary>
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
    /// Pauses the animator only if it still plays what this step has set. If several steps share an animator, only one of them pauses it, and that
    /// one resumes it whatever it plays by then, or it would stay frozen.
    /// </summary>
    public override void OnPauseDependents(bool paused)
    {
        if (!paused && speedBefore > 0) (animator.Speed, speedBefore) = (speedBefore, 0);
        else if (paused && animator.Speed > 0 && animator.GetInteger(name) == value) (speedBefore, animator.Speed) = (animator.Speed, 0);
    }

    public override void OnStopDependents(bool forceStop) => animator.Enabled = false;
}
