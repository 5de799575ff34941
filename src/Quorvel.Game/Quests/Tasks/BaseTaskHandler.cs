using Quorvel.Localization;
using Quorvel.Ui;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>Provides the description and initial progress of one task type.</summary>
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

    /// <param name="pluralCount">Selects the singular or plural text. 0 if only the name of the counted object depends on the number.</param>
    protected static TaskViewData View(
        string key, object[] parameters, long pluralCount, TaskIcon icon, TaskIcon? extraIcon = null) =>
        new(Loca.GetText(key, parameters, pluralCount), icon, extraIcon);
}
