using Quorvel.Ui;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>Provides the display data and initial progress of any task.</summary>
public interface ITaskDataProvider
{
    TaskViewData GetViewData(Task task);

    /// <summary>The progress that a career task starts with. Some task types count what the player already has.</summary>
    long GetInitialValue(Task task);
}

/// <summary>The display data of a task.</summary>
/// <param name="ExtraIcon">A smaller icon for the action.</param>
public readonly record struct TaskViewData(string Description, TaskIcon Icon, TaskIcon? ExtraIcon = null);

/// <param name="handlers">Resolved lazily, because the handlers depend on many features.</param>
public sealed class TaskDataProvider(Lazy<IReadOnlyList<ITaskHandler>> handlers) : ITaskDataProvider
{
    /// <summary>If several handlers serve the same task type, the last one counts.</summary>
    readonly Lazy<Dictionary<Type, ITaskHandler>> handlersByTask = new(() =>
    {
        Dictionary<Type, ITaskHandler> byTask = [];
        foreach (var handler in handlers.Value)
            byTask[handler.HandledTaskType] = handler;
        return byTask;
    });

    /// <summary>Placeholder tasks have no handler, and therefore an empty description.</summary>
    public TaskViewData GetViewData(Task task) => Find(task)?.GetViewData(task) ?? new("", TaskIcon.DefaultIcon);

    public long GetInitialValue(Task task) => Find(task)?.GetInitialValue(task) ?? 0;

    ITaskHandler? Find(Task task) => handlersByTask.Value.GetValueOrDefault(task.GetType());
}
