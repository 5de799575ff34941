namespace Quorvel.Data.Tasks;

/// <summary>A countable goal, such as winning battles with a certain unit. The subclasses define what is counted.</summary>
public abstract class Task
{
    /// <summary>The key under which the task's owner stores its progress.</summary>
    public string Id { get; set; } = "";

    /// <summary>The amount that completes the task.</summary>
    public virtual long Amount { get; set; }
}

public enum TaskState
{
    Locked = 0,
    Active = 1,
    Collectable = 2,
    Collected = 3,
}

/// <summary>The progress of a task. Its owner, the messages and the screens share the same instance, so it is the same everywhere.</summary>
public sealed class TaskProgressionEntry(long progress, TaskState state)
{
    public long Progress { get; set; } = progress;
    public TaskState State { get; set; } = state;
}
