using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

sealed class Pause : AbstractAnimationStepWithDuration;

/// <summary>Does nothing. As an interrupt animation it means that there is none.</summary>
class None : AbstractAnimationStepSingleShot
{
    protected override void OnStartAnimation() { }
}

/// <summary>Ends the enclosing <see cref="Parallel"/>, or its container if it is the root.</summary>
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

/// <summary>Holds its container until all containers with the same synchronisation id have reached this step.</summary>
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

/// <summary>Waits until another step of the same tree has finished.</summary>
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
