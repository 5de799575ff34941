namespace Quorvel.Engine;

/// <summary>Whatever a routine may yield to wait for. Asked at once, then once a frame.</summary>
public interface IWaitable
{
    bool KeepWaiting { get; }
}

/// <summary>
/// What a routine yields to go on later. None of these carries a running state: one of them may serve many routines at once.
/// </summary>
public static class Wait
{
    /// <summary>After this frame has been drawn.</summary>
    public static readonly object EndOfFrame = new();

    /// <summary>Scaled time.</summary>
    public static object Seconds(float seconds) => new SecondsWait(seconds);
    public static IWaitable Until(Func<bool> condition) => new ConditionWait(condition, false);
    public static IWaitable While(Func<bool> condition) => new ConditionWait(condition, true);

    public sealed record SecondsWait(float Seconds);

    sealed class ConditionWait(Func<bool> condition, bool whileTrue) : IWaitable
    {
        public bool KeepWaiting => condition() == whileTrue;
    }
}
