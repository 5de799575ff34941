namespace Quorvel.Core;

/// <summary>Runs single callbacks at a given game time. The returned handle cancels the call.</summary>
public interface IClock
{
    BaseDelayedCall DelaySingleCall(Action callback, DateTime timeToExecute);
    BaseDelayedCall DelaySingleCall(Action callback, TimeSpan delay);
    BaseDelayedCall DelaySingleCall<T>(Action<T> callback, DateTime timeToExecute, T arg);
    BaseDelayedCall DelaySingleCall<T1, T2>(Action<T1, T2> callback, DateTime timeToExecute, T1 arg1, T2 arg2);
    BaseDelayedCall DelaySingleCall<T1, T2, T3>(Action<T1, T2, T3> callback, DateTime timeToExecute, T1 arg1, T2 arg2, T3 arg3);

    BaseDelayedCall DelaySingleCall<T1, T2, T3, T4>(
        Action<T1, T2, T3, T4> callback, DateTime timeToExecute, T1 arg1, T2 arg2, T3 arg3, T4 arg4);

    /// <summary>Does nothing if the call has already run or been removed.</summary>
    void RemoveDelayedCall(BaseDelayedCall? delayedCall);
}
