namespace Quorvel.Data.Tasks;

/// <summary>One countable goal, such as winning some battles with a certain unit. Each kind adds what it counts.</summary>
public abstract class Task
{
    /// <summary>The key of the task's progress at its owner.</summary>
    public string Id { get; set; } = "";

    /// <summary>The target.</summary>
    public virtual long Amount { get; set; }
}

public enum TaskState
{
    Locked = 0,
    Active = 1,
    Collectable = 2,
    Collected = 3,
}

/// <summary>How far a task is. Its owner, the messages and the screens share the same entry, so all see the same.</summary>
public sealed class TaskProgressionEntry(long progress, TaskState state)
{
    public long Progress { get; set; } = progress;
    public TaskState State { get; set; } = state;
}
