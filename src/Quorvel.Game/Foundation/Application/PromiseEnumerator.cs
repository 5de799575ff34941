using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Application;

/// <summary>Goes on once a frame, and gives those who wait for an inner routine a frame of their own.</summary>
public class PromiseEnumerator(Component host, IEnumerator routine) : APromiseEnumerator(host, routine)
{
    /// <summary>A routine whose waits all hold at once would never give the frame back.</summary>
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

        return Fail(new InvalidOperationException($"{MostStepsInAFrame} steps in one frame: the routine waits for nothing."));
    }

    /// <summary>An inner routine has ended: whether the one around it goes on in the next frame only.</summary>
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

    /// <summary>Whether the promise goes on in the next frame, or nothing if it does so at once.</summary>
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

        // The same instruction twice in a row has been waited for.
        if (EnumeratorCurrent is PromiseCustomYieldInstruction instruction && instruction != EnumeratorPrevious)
        {
            if (!instruction.IsDone)
                return true;
            if (instruction is PromiseFailureYieldInstruction failure)
                return InternalRaiseFailure(failure);

            RaiseCustomWithCache(instruction);
        }

        // Another promise is run by the engine. One that failed has told so itself, and is over like any other.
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

            // After its end an enumerator has no value: the last one would be waited for again.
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
