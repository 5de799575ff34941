namespace Quorvel.Engine;

/// <summary>Work that the engine does over several frames: loading and unloading. A routine can yield it.</summary>
public class AsyncOp
{
    Action<AsyncOp>? completed;

    public bool IsDone { get; private set; }

    /// <summary>Why it failed; null while it runs and when all went well.</summary>
    public Exception? Error { get; private set; }

    /// <summary>Called at once when it is done already.</summary>
    public event Action<AsyncOp>? Completed
    {
        add
        {
            if (IsDone) value?.Invoke(this);
            else completed += value;
        }
        remove => completed -= value;
    }

    internal void Finish(Exception? error = null)
    {
        if (IsDone) throw new InvalidOperationException("It is done already.");
        (IsDone, Error) = (true, error);
        completed.CallEach(this);
        completed = null;
    }
}
