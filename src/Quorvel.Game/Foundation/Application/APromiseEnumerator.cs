using System.Collections;
using System.Runtime.ExceptionServices;
using Quorvel.Engine;

namespace Quorvel.Application;

/// <summary>A routine that tells how it ended. Who asks too late is told at once.</summary>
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

    /// <summary>The promise waits by itself: whatever stood here, the engine would wait for it as well, by its own rules.</summary>
    object? IEnumerator.Current => null;

    protected Component Host { get; } = host;

    /// <summary>What runs now: the routine or something that it yielded.</summary>
    protected IEnumerator CoroutineIEnumerator { get; set; } = routine;

    /// <summary>Routines that wait for the one that runs now, the innermost on top.</summary>
    protected Stack<IEnumerator> Stack { get; } = [];

    /// <summary>Nobody steps it any more, whether it has come to its end or not.</summary>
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

    /// <summary>Tells of every instruction of exactly this type, also of those that nobody has taken so far.</summary>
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

    /// <summary>The engine's word that the routine is over. What its parts hold open is closed, as with any routine.</summary>
    public void Dispose()
    {
        if (IsStopped)
            return;

        IsStopped = true;
        for (var enumerator = CoroutineIEnumerator; enumerator is not null; Stack.TryPop(out enumerator))
        {
            // A promise inside this one has a routine of its own.
            if (enumerator is not APromiseEnumerator)
                (enumerator as IDisposable)?.Dispose();
        }
    }

    protected virtual void RaiseSuccess()
    {
        foreach (var callback in onSuccessCallbacks)
            callback();
        hasAlreadySucceeded = true;
        onSuccessCallbacks.Clear();
    }

    protected virtual void RaiseFailure(PromiseFailureYieldInstruction failureInstruction)
    {
        // First of all it has failed: whoever waits for the end must see it, even if the error goes on from here.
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

        foreach (var callback in callbacks)
            callback(instruction);
        return true;
    }
}
