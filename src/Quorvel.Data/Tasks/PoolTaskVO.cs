namespace Quorvel.Data.Tasks;

/// <summary>A task that the player has received from one of the pools.</summary>
public sealed class PoolTaskVO(TaskPoolEntryDefinition definition) : ValueObjectWithDefinition<TaskPoolEntryDefinition>(definition)
{
    public int PlayerId { get; set; }
    public Dictionary<string, TaskProgressionEntry> Progress { get; set; } = [];
    public PoolType PoolType { get; set; }

    /// <summary>Whether the task belongs to the season pass.</summary>
    public bool IsPremium { get; set; }

    public TaskProgressionEntry? GetTaskProgressionEntry(string taskId) => Progress.GetValueOrDefault(taskId);

    public bool IsAmountFulfilled(Task task) => GetTaskProgressionEntry(task.Id)?.Progress >= task.Amount;

    public bool IsCollectable(Task task) => GetTaskProgressionEntry(task.Id)?.State == TaskState.Collectable;

    public float GetProgressPercentage(Task task) =>
        GetTaskProgressionEntry(task.Id) is { } entry ? (float)entry.Progress / task.Amount : 0;
}
