using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Plays one of two steps.</summary>
public abstract class AbstractAnimationStepIf : AbstractAnimationStep
{
    AbstractAnimationStep? branch;

    [Authored] public AbstractAnimationStep? Then { get; set; }
    [Authored] public AbstractAnimationStep? Else { get; set; }

    public abstract bool Condition { get; set; }

    public override IReadOnlyList<AbstractAnimationStep> Children =>
        field ??= [.. new[] { Then, Else }.OfType<AbstractAnimationStep>()];

    protected override void OnStartAnimation()
    {
        branch = Condition ? Then : Else;
        branch?.Play(Transform, this);
    }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        rest = delta;
        return branch != null && branch.Animate(delta, out rest);
    }
}

/// <summary>Code decides before it plays.</summary>
public sealed class If : AbstractAnimationStepIf
{
    [Authored] public bool IsTrue { get; set; }

    /// <summary>Each yes counts once.</summary>
    [Authored] public bool SetToFalseOnStop { get; set; }

    public override bool Condition { get => IsTrue; set => IsTrue = value; }

    protected override void OnStopAnimation()
    {
        if (SetToFalseOnStop) IsTrue = false;
    }
}

sealed class Pause : AbstractAnimationStepWithDuration;

/// <summary>Nothing at all. As a last tree it says that there is none.</summary>
class None : AbstractAnimationStepSingleShot
{
    protected override void OnStartAnimation() { }
}

/// <summary>Ends the <see cref="Parallel"/> around it, or its container where it is the root.</summary>
sealed class Stop : None
{
    public enum Condition { Always = 0, Never = 1, IfTargetLost = 2 }

    [Authored] Condition stopCondition;

    public override bool ShouldAnimationStop => stopCondition switch
    {
        Condition.Always => true,
        Condition.IfTargetLost => !TargetManager.IsTargetRegistered(TargetId),
        _ => false
    };
}

/// <summary>One step after the other.</summary>
public sealed class Sequence : AbstractAnimationStepWithChildren
{
    const int Forever = -1;

    int currentIndex, repeatsLeft;
    bool isIndeterminableLength;

    /// <summary>How often it begins again; -1: for ever.</summary>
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
        // Steps that take no time follow each other within one tick. What goes on for ever waits after a round that took none.
        float atRoundStart = delta;
        while (true)
        {
            var child = AnimationList[currentIndex];
            bool runs = child.Animate(rest, out rest);
            isIndeterminableLength = repeatsLeft == Forever || child.IsIndeterminableLength;
            if (runs) return true;
            // The child has stopped the container: nothing comes after it.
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

/// <summary>
/// All steps at once. It ends with the last one that has an end, and takes the endless ones along: a coin stops spinning when it arrives.
/// </summary>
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

/// <summary>Holds its container until all that play under the same synchronization id have come as far.</summary>
sealed class Synchronize : AbstractAnimationStepSingleShot
{
    protected override void OnStartAnimation()
    {
        if (Parent is AbstractAnimationStepWithChildren parent) parent.Synchronize();
        else Diagnostics.Error("A Synchronize can only be used as a child of an animation with children", Container.Owner);
    }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        rest = delta;
        return Parent is AbstractAnimationStepWithChildren { IsSynchronizationPending: true };
    }
}

/// <summary>Until another step of the same tree has run.</summary>
sealed class WaitForStep : AbstractAnimationStepSingleShot
{
    [Authored] AbstractAnimationStep? stepToWaitFor;

    protected override void OnStartAnimation() { }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        bool isOver = stepToWaitFor is null or { HasBeenStarted: true, IsPlaying: false };
        rest = isOver ? delta : 0;
        return !isOver;
    }
}
