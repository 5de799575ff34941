using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Plays its steps one after the other.</summary>
public sealed class Sequence : AbstractAnimationStepWithChildren
{
    const int Forever = -1;

    int currentIndex, repeatsLeft;
    bool isIndeterminableLength;

    /// <summary>The number of repetitions after the first run; -1 for endless.</summary>
    [Authored] public int Repeats { get; set; }

    public int CurrentIndex => currentIndex;
    public override bool IsIndeterminableLength => isIndeterminableLength;

    protected override void OnStartAnimation()
    {
        base.OnStartAnimation();
        (repeatsLeft, currentIndex) = (Repeats, 0);
        if (AnimationList.Count > 0) AnimationList[0].Play(Transform, this);
    }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        rest = delta;
        if (!IsPlaying || AnimationList.Count == 0) return false;
        // Steps that consume no time follow each other within one tick. An endless sequence waits for the next tick after a round that consumed none.
        float atRoundStart = delta;
        while (true)
        {
            var child = AnimationList[currentIndex];
            bool runs = child.Animate(rest, out rest);
            isIndeterminableLength = repeatsLeft == Forever || child.IsIndeterminableLength;
            if (runs) return true;
            // The child has stopped the container: don't start another one.
            if (!IsPlaying) return false;
            bool isIdleRound = false;
            if (++currentIndex == AnimationList.Count)
            {
                if (repeatsLeft != Forever && --repeatsLeft < 0) return false;
                isIdleRound = repeatsLeft == Forever && rest == atRoundStart;
                (currentIndex, atRoundStart) = (0, rest);
            }
            AnimationList[currentIndex].Play(Transform, this);
            if (!isIdleRound) continue;
            rest = 0;
            return true;
        }
    }
}
