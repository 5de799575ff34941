namespace Quorvel.Engine;

/// <summary>A condition that routines can wait for. Checked at once, then once per frame.</summary>
public interface IWaitable
{
    bool KeepWaiting { get; }
}

/// <summary>Values that a routine yields to continue later. They are stateless, so many routines can share one.</summary>
public static class Wait
{
    /// <summary>Continues after this frame has been drawn.</summary>
    public static readonly object EndOfFrame = new();

    /// <summary>In scaled time.</summary>
    public static object Seconds(float seconds) => new SecondsWait(seconds);
    public static IWaitable Until(Func<bool> condition) => new ConditionWait(condition, false);
    public static IWaitable While(Func<bool> condition) => new ConditionWait(condition, true);

    public sealed record SecondsWait(float Seconds);

    sealed class ConditionWait(Func<bool> condition, bool whileTrue) : IWaitable
    {
        public bool KeepWaiting => condition() == whileTrue;
    }
}
