namespace Quorvel.ItemAnimation;

/// <summary>Plays all steps at once. Ends with the last one of finite length, and stops the endless ones with it: a coin stops spinning when it arrives.</summary>
public sealed class Parallel : AbstractAnimationStepWithChildren
{
    bool isIndeterminableLength;

    public override bool IsIndeterminableLength => isIndeterminableLength;

    protected override void OnStartAnimation()
    {
        base.OnStartAnimation();
        foreach (var child in AnimationList) child.Play(Transform, this);
    }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        rest = delta;
        if (!IsPlaying) return false;
        (isIndeterminableLength, rest) = (true, 0);
        bool runs = false;
        foreach (var child in AnimationList)
        {
            if (child is { ShouldAnimationStop: true, Active: true })
            {
                rest = delta;
                return false;
            }
            if (!child.IsPlaying) continue;
            bool childRuns = child.Animate(delta, out float childRest);
            if (child.IsIndeterminableLength) continue;
            isIndeterminableLength = false;
            runs |= childRuns;
            if (!childRuns) rest = MathF.Max(rest, childRest);
        }
        return runs;
    }
}
