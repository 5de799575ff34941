namespace Quorvel.Engine;

/// <summary>An operation that the engine performs over several frames, such as loading a scene. Routines can yield it.</summary>
public class AsyncOp
{
    Action<AsyncOp>? completed;

    public bool IsDone { get; private set; }

    /// <summary>Why the operation failed; null while it runs and after success.</summary>
    public Exception? Error { get; private set; }

    /// <summary>Handlers that are added after completion are called at once.</summary>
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
        if (IsDone) throw new InvalidOperationException("The operation has already finished.");
        (IsDone, Error) = (true, error);
        completed.CallEach(this);
        completed = null;
    }
}
