using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Application;

/// <summary>Steps its routine once a frame. An inner routine that ends without waiting still costs its caller one frame.</summary>
public class PromiseEnumerator(Component host, IEnumerator routine) : APromiseEnumerator(host, routine)
{
    /// <summary>Stops routines that only yield completed waits, which would otherwise never let the frame end.</summary>
    const int MostStepsInAFrame = 10_000;

    bool hasWaitedFrameInDepth;

    public bool HasNext { get; private set; } = true;
    public bool WaitAFrame { get; private set; } = true;
    public int LastSyncedFrame { get; private set; }

    public override bool MoveNext()
    {
        for (var i = 0; i < MostStepsInAFrame; i++)
        {
            if (Step() is { } goesOn)
                return goesOn;
        }

        return Fail(new InvalidOperationException($"The routine took {MostStepsInAFrame} steps in one frame without waiting."));
    }

    /// <summary>Whether the outer routine resumes in the next frame only, after its inner routine has ended.</summary>
    protected virtual bool MustParentWait() => !hasWaitedFrameInDepth;

    protected bool InternalRaiseSuccess()
    {
        RaiseSuccess();
        return false;
    }

    protected bool InternalRaiseFailure(PromiseFailureYieldInstruction failureInstruction)
    {
        RaiseFailure(failureInstruction);
        return false;
    }

    /// <returns>True to continue in the next frame, false when the promise has ended, null to run the next step immediately.</returns>
    bool? Step()
    {
        if (IsMarkedAsFinished || IsStopped)
            return false;

        if (WaitAFrame)
        {
            if (Time.Frame - LastSyncedFrame < 1)
                return true;

            LastSyncedFrame = Time.Frame;
            hasWaitedFrameInDepth = true;
        }

        if (!HasNext)
        {
            if (Stack.TryPop(out var parent))
            {
                CoroutineIEnumerator = parent;
                LastSyncedFrame = Time.Frame;
                HasNext = true;
            }
            else if (!CoroutineIEnumerator.MoveNext())
            {
                return InternalRaiseSuccess();
            }
        }

        // Yielding the same instruction twice in a row waits for it only once.
        if (EnumeratorCurrent is PromiseCustomYieldInstruction instruction && instruction != EnumeratorPrevious)
        {
            if (!instruction.IsDone)
                return true;
            if (instruction is PromiseFailureYieldInstruction failure)
                return InternalRaiseFailure(failure);

            RaiseCustomWithCache(instruction);
        }

        // The engine steps nested promises itself. A failed one has raised its own failure, and counts as finished here.
        if (CoroutineIEnumerator is PromiseEnumerator other)
        {
            HasNext = !other.IsMarkedAsFinished && !other.IsStopped;
            return HasNext ? true : null;
        }

        return Advance();
    }

    bool? Advance()
    {
        try
        {
            HasNext = CoroutineIEnumerator.MoveNext();

            // Enumerators keep their last value after the end, which would be waited for again.
            EnumeratorCurrent = HasNext ? CoroutineIEnumerator.Current : null;
        }
        catch (Exception exception)
        {
            return Fail(exception);
        }

        if (!HasNext)
        {
            if (Stack.Count == 0)
                return InternalRaiseSuccess();

            WaitAFrame = MustParentWait();
            return null;
        }

        switch (EnumeratorCurrent)
        {
            case Routine:
                throw new NotSupportedException(
                    "A promise enumerator cannot wait for an engine coroutine. Yield a promise started through the coroutine service, an "
                    + "enumerator, an engine custom yield instruction or a PromiseCustomYieldInstruction, or start a detached coroutine and wait on a flag.");
            case AsyncOp asyncOperation:
                return WaitFor(new PromiseEngineAsyncOperationWrapper(asyncOperation));
            case IWaitable waitable:
                return WaitFor(new PromiseEngineCustomYieldinstructionWrapper(waitable));
            case Wait.SecondsWait or Task:
            case { } value when value == Wait.EndOfFrame:
                return WaitFor(new PromiseEngineYieldinstructionWrapper(Host, EnumeratorCurrent));
            case PromiseFailureYieldInstruction failure:
                return InternalRaiseFailure(failure);
            case PromiseCustomYieldInstruction:
                return null;
            case IEnumerator inner:
                Stack.Push(CoroutineIEnumerator);
                CoroutineIEnumerator = inner;
                hasWaitedFrameInDepth = false;
                WaitAFrame = false;
                return null;
            default:
                WaitAFrame = true;
                return true;
        }
    }

    bool Fail(Exception exception) => InternalRaiseFailure(new PromiseFailureYieldInstruction(exception.Message, exception));

    bool? WaitFor(PromiseCustomYieldInstruction wrapper)
    {
        EnumeratorCurrent = wrapper;
        WaitAFrame = false;
        return null;
    }
}
