namespace Quorvel.Core;

public abstract class BaseDelayedCall(DateTime timeToExecute)
{
    public DateTime TimeToExecute { get; } = timeToExecute;

    /// <summary>The delay with which the call was scheduled; null if it has a fixed time.</summary>
    public TimeSpan? Delay { get; init; }

    public abstract void ExecuteCallback();
}

public sealed class DelayedCall(DateTime timeToExecute, Action? callback) : BaseDelayedCall(timeToExecute)
{
    public override void ExecuteCallback() => callback?.Invoke();
}

public sealed class DelayedCall<T>(DateTime timeToExecute, Action<T>? callback, T arg) : BaseDelayedCall(timeToExecute)
{
    public override void ExecuteCallback() => callback?.Invoke(arg);
}

public sealed class DelayedCall<T1, T2>(DateTime timeToExecute, Action<T1, T2>? callback, T1 arg1, T2 arg2)
    : BaseDelayedCall(timeToExecute)
{
    public override void ExecuteCallback() => callback?.Invoke(arg1, arg2);
}

public sealed class DelayedCall<T1, T2, T3>(DateTime timeToExecute, Action<T1, T2, T3>? callback, T1 arg1, T2 arg2, T3 arg3)
    : BaseDelayedCall(timeToExecute)
{
    public override void ExecuteCallback() => callback?.Invoke(arg1, arg2, arg3);
}

public sealed class DelayedCall<T1, T2, T3, T4>(
    DateTime timeToExecute, Action<T1, T2, T3, T4>? callback, T1 arg1, T2 arg2, T3 arg3, T4 arg4)
    : BaseDelayedCall(timeToExecute)
{
    public override void ExecuteCallback() => callback?.Invoke(arg1, arg2, arg3, arg4);
}
