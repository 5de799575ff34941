namespace Quorvel.ItemAnimation;

/// <summary>Plays one of its steps, chosen randomly each time its container plays.</summary>
sealed class Random : AbstractAnimationStepWithChildren
{
    AbstractAnimationStep? chosen;
    bool isPruned, isIndeterminableLength;

    public override bool IsIndeterminableLength => isIndeterminableLength;

    public override void OnSetActive(AbstractItemAnimationContainer container, TargetId targetId, int order)
    {
        base.OnSetActive(container, targetId, order);
        // The flags are only authored values the first time; afterwards they mark the chosen step.
        if (!isPruned) AnimationList.RemoveAll(static child => !child.Active);
        isPruned = true;
        chosen = AnimationList.Count > 0 ? AnimationList[RandomWrapper.Range(0, AnimationList.Count)] : null;
        isIndeterminableLength = chosen?.IsIndeterminableLength ?? false;
        foreach (var child in AnimationList) child.Active = child == chosen;
    }

    protected override void OnStartAnimation()
    {
        base.OnStartAnimation();
        chosen?.Play(Transform, this);
    }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        rest = delta;
        return chosen != null && chosen.Animate(delta, out rest);
    }
}
