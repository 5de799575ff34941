using System.Collections;
using System.Runtime.ExceptionServices;
using Quorvel.Engine;

namespace Quorvel.Application;

/// <summary>A coroutine that reports success, failure and custom instructions. Callbacks registered after it has ended are called at once.</summary>
public abstract class APromiseEnumerator(Component host, IEnumerator routine) : IEnumerator, IDisposable
{
    readonly Queue<Action> onSuccessCallbacks = [];
    readonly Queue<Action<PromiseFailureYieldInstruction>> onFailureCallbacks = [];
    readonly Dictionary<Type, Queue<Action<IPromiseCustomYieldInstruction>>> onCustomCallbacks = [];
    readonly Dictionary<Type, Queue<IPromiseCustomYieldInstruction>> raisedCustomYieldInstructionCache = [];
    bool hasAlreadySucceeded;
    PromiseFailureYieldInstruction? raisedFailureYieldInstruction;

    public object? EnumeratorCurrent
    {
        get;
        protected set => (EnumeratorPrevious, field) = (field, value);
    }

    public object? EnumeratorPrevious { get; private set; }

    public bool IsMarkedAsFinished => hasAlreadySucceeded || raisedFailureYieldInstruction is not null;

    /// <summary>Always null: the promise implements its own waiting, and the engine would additionally wait for any value returned here.</summary>
    object? IEnumerator.Current => null;

    protected Component Host { get; } = host;

    /// <summary>The enumerator being stepped: the routine itself, or an inner one that it yielded.</summary>
    protected IEnumerator CoroutineIEnumerator { get; set; } = routine;

    /// <summary>Outer routines that wait for the current one, innermost on top.</summary>
    protected Stack<IEnumerator> Stack { get; } = [];

    /// <summary>The engine no longer steps the routine, whether it has finished or not.</summary>
    protected bool IsStopped { get; private set; }

    public abstract bool MoveNext();

    public void Reset() => throw new NotSupportedException("Promise enumerator reset is not supported");

    public void OnSuccess(Action callback)
    {
        if (hasAlreadySucceeded)
            callback();
        else
            onSuccessCallbacks.Enqueue(callback);
    }

    public void OnFailure(Action<PromiseFailureYieldInstruction> callback)
    {
        if (raisedFailureYieldInstruction is { } failure)
            callback(failure);
        else
            onFailureCallbacks.Enqueue(callback);
    }

    /// <summary>Calls back for every yielded instruction of exactly this type, including earlier ones that had no callback yet.</summary>
    public void OnCustom<T>(Action<T> callback) where T : PromiseCustomYieldInstruction
    {
        if (!onCustomCallbacks.TryGetValue(typeof(T), out var callbacks))
            onCustomCallbacks.Add(typeof(T), callbacks = []);
        callbacks.Enqueue(instruction => callback((T)instruction));

        if (raisedCustomYieldInstructionCache.Remove(typeof(T), out var missed))
        {
            foreach (var instruction in missed)
                callback((T)instruction);
        }
    }

    /// <summary>Called by the engine when the routine has ended or was stopped. Disposes the enumerators that are still open.</summary>
    public void Dispose()
    {
        if (IsStopped)
            return;

        IsStopped = true;
        for (var enumerator = CoroutineIEnumerator; enumerator is not null; Stack.TryPop(out enumerator))
        {
            // Nested promises run as routines of their own, which the engine disposes.
            if (enumerator is not APromiseEnumerator)
                (enumerator as IDisposable)?.Dispose();
        }
    }

    protected virtual void RaiseSuccess()
    {
        // Callbacks may register further ones.
        while (onSuccessCallbacks.TryDequeue(out var callback))
            callback();
        hasAlreadySucceeded = true;
    }

    protected virtual void RaiseFailure(PromiseFailureYieldInstruction failureInstruction)
    {
        // Set first, so that routines waiting for this one see the failure even if the exception is rethrown here.
        raisedFailureYieldInstruction = failureInstruction;
        if (onFailureCallbacks.Count == 0 && failureInstruction.OriginalException is { } exception)
            ExceptionDispatchInfo.Throw(exception);

        foreach (var callback in onFailureCallbacks)
            callback(failureInstruction);
        onFailureCallbacks.Clear();
    }

    protected void RaiseCustomWithCache(PromiseCustomYieldInstruction instruction)
    {
        if (RaisePromiseCustomYieldInstruction(instruction))
            return;

        if (!raisedCustomYieldInstructionCache.TryGetValue(instruction.GetType(), out var missed))
            raisedCustomYieldInstructionCache.Add(instruction.GetType(), missed = []);
        missed.Enqueue(instruction);
    }

    bool RaisePromiseCustomYieldInstruction(IPromiseCustomYieldInstruction instruction)
    {
        if (!onCustomCallbacks.TryGetValue(instruction.GetType(), out var callbacks))
            return false;

        // Copied, because callbacks may register further ones.
        foreach (var callback in callbacks.ToArray())
            callback(instruction);
        return true;
    }
}
