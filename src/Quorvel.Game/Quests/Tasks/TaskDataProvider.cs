using Quorvel.Ui;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>Answers questions about a task, whatever it counts.</summary>
public interface ITaskDataProvider
{
    TaskViewData GetViewData(Task task);

    /// <summary>What a career task starts with when its turn comes: some kinds count what the player has already.</summary>
    long GetInitialValue(Task task);
}

/// <summary>How a task is shown.</summary>
/// <param name="ExtraIcon">The smaller one, for what happens to the first.</param>
public readonly record struct TaskViewData(string Description, TaskIcon Icon, TaskIcon? ExtraIcon = null);

/// <param name="handlers">Made when first needed: they depend on many features.</param>
public sealed class TaskDataProvider(Lazy<IReadOnlyList<ITaskHandler>> handlers) : ITaskDataProvider
{
    readonly Lazy<Dictionary<Type, ITaskHandler>> handlersByTask = new(() => handlers.Value.ToDictionary(handler => handler.HandledTaskType));

    /// <summary>A task that only stands in for another has no handler, and nothing to say.</summary>
    public TaskViewData GetViewData(Task task) => Find(task)?.GetViewData(task) ?? new("", TaskIcon.DefaultIcon);

    public long GetInitialValue(Task task) => Find(task)?.GetInitialValue(task) ?? 0;

    ITaskHandler? Find(Task task) => handlersByTask.Value.GetValueOrDefault(task.GetType());
}
