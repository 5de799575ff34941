using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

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
