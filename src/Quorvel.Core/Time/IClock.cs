namespace Quorvel.Core;

/// <summary>Runs single callbacks at a moment of game time. Each call returns the handle with which it can be taken back.</summary>
public interface IClock
{
    BaseDelayedCall DelaySingleCall(Action callback, DateTime timeToExecute);
    BaseDelayedCall DelaySingleCall(Action callback, TimeSpan delay);
    BaseDelayedCall DelaySingleCall<T>(Action<T> callback, DateTime timeToExecute, T arg);
    BaseDelayedCall DelaySingleCall<T1, T2>(Action<T1, T2> callback, DateTime timeToExecute, T1 arg1, T2 arg2);
    BaseDelayedCall DelaySingleCall<T1, T2, T3>(Action<T1, T2, T3> callback, DateTime timeToExecute, T1 arg1, T2 arg2, T3 arg3);

    BaseDelayedCall DelaySingleCall<T1, T2, T3, T4>(
        Action<T1, T2, T3, T4> callback, DateTime timeToExecute, T1 arg1, T2 arg2, T3 arg3, T4 arg4);

    /// <summary>A call that has run or was removed before is ignored.</summary>
    void RemoveDelayedCall(BaseDelayedCall? delayedCall);
}
