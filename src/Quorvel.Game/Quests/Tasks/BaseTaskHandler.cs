using Quorvel.Localization;
using Quorvel.Ui;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>Knows one kind of tasks: what it says, and what the player has of it already.</summary>
public interface ITaskHandler
{
    Type HandledTaskType { get; }
    TaskViewData GetViewData(Task task);
    long GetInitialValue(Task task);
}

public abstract class BaseTaskHandler<TTask> : ITaskHandler where TTask : Task
{
    public Type HandledTaskType => typeof(TTask);

    TaskViewData ITaskHandler.GetViewData(Task task) => GetViewData((TTask)task);
    long ITaskHandler.GetInitialValue(Task task) => GetInitialValue((TTask)task);

    protected abstract TaskViewData GetViewData(TTask task);
    protected virtual long GetInitialValue(TTask task) => 0;

    /// <param name="pluralCount">Chooses between one and many. Texts that name a counted thing leave that to the thing's name.</param>
    protected static TaskViewData View(
        string key, object[] parameters, long pluralCount, TaskIcon icon, TaskIcon? extraIcon = null) =>
        new(Loca.GetText(key, parameters, pluralCount), icon, extraIcon);
}
