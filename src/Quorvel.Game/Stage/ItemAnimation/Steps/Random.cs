namespace Quorvel.ItemAnimation;

/// <summary>One of its steps, chosen anew each time its container plays.</summary>
sealed class Random : AbstractAnimationStepWithChildren
{
    AbstractAnimationStep? chosen;
    bool isPruned, isIndeterminableLength;

    public override bool IsIndeterminableLength => isIndeterminableLength;

    public override void OnSetActive(AbstractItemAnimationContainer container, TargetId targetId, int order)
    {
        base.OnSetActive(container, targetId, order);
        // Only the first time the flags say what the file wants; from then on they say what luck has chosen.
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
