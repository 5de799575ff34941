namespace Quorvel.Core;

/// <summary>Ticked once per frame. Runs at most one due call per tick, so that many overdue calls don't cause a long frame.</summary>
public sealed class Clock(IDateTimeProvider dateTimeProvider) : IClock, IDisposable
{
    // Sorted by due time, then by insertion order.
    readonly List<BaseDelayedCall> delayedCalls = [];

    public BaseDelayedCall DelaySingleCall(Action callback, DateTime timeToExecute) =>
        Schedule(new DelayedCall(timeToExecute, callback));

    public BaseDelayedCall DelaySingleCall(Action callback, TimeSpan delay) =>
        Schedule(new DelayedCall(dateTimeProvider.UtcNow + delay, callback) { Delay = delay });

    public BaseDelayedCall DelaySingleCall<T>(Action<T> callback, DateTime timeToExecute, T arg) =>
        Schedule(new DelayedCall<T>(timeToExecute, callback, arg));

    public BaseDelayedCall DelaySingleCall<T1, T2>(Action<T1, T2> callback, DateTime timeToExecute, T1 arg1, T2 arg2) =>
        Schedule(new DelayedCall<T1, T2>(timeToExecute, callback, arg1, arg2));

    public BaseDelayedCall DelaySingleCall<T1, T2, T3>(
        Action<T1, T2, T3> callback, DateTime timeToExecute, T1 arg1, T2 arg2, T3 arg3) =>
        Schedule(new DelayedCall<T1, T2, T3>(timeToExecute, callback, arg1, arg2, arg3));

    public BaseDelayedCall DelaySingleCall<T1, T2, T3, T4>(
        Action<T1, T2, T3, T4> callback, DateTime timeToExecute, T1 arg1, T2 arg2, T3 arg3, T4 arg4) =>
        Schedule(new DelayedCall<T1, T2, T3, T4>(timeToExecute, callback, arg1, arg2, arg3, arg4));

    public void RemoveDelayedCall(BaseDelayedCall? delayedCall)
    {
        if (delayedCall is not null)
            delayedCalls.Remove(delayedCall);
    }

    public void Tick()
    {
        if (delayedCalls.Count == 0 || !IsDue(delayedCalls[0], dateTimeProvider.UtcNow))
            return;

        var call = delayedCalls[0];
        try
        {
            call.ExecuteCallback();
        }
        finally
        {
            // Failed calls are removed too: at the front, one would block all later calls for ever.
            delayedCalls.Remove(call);
        }
    }

    public void Dispose() => delayedCalls.Clear();

    /// <summary>If more than the whole delay is left, the clock was set back. Waiting for it to catch up could take hours.</summary>
    static bool IsDue(BaseDelayedCall call, DateTime now) => call.TimeToExecute <= now || call.TimeToExecute - now > call.Delay;

    BaseDelayedCall Schedule(BaseDelayedCall call)
    {
        var index = delayedCalls.FindIndex(other => other.TimeToExecute > call.TimeToExecute);
        delayedCalls.Insert(index < 0 ? delayedCalls.Count : index, call);
        return call;
    }
}
