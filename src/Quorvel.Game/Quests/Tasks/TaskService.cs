using Quorvel.Data.Tasks;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>The one rule by which the tasks of career and pools move. Whoever calls it tells the others.</summary>
static class TaskService
{
    /// <returns>By how much the task really moved.</returns>
    public static long UpdateProgress<TTask>(
        IReadOnlyDictionary<string, TaskProgressionEntry> progression, TTask task, TaskProgressUpdater<TTask> updater) where TTask : Task
    {
        if (!progression.TryGetValue(task.Id, out var entry) || entry.State != TaskState.Active)
            return 0;
        var change = updater(task, entry);
        if (change == 0)
            return 0;

        var before = entry.Progress;
        entry.Progress = Math.Clamp(before + change, 0, task.Amount);
        if (entry.Progress == task.Amount)
            entry.State = TaskState.Collectable;
        return entry.Progress - before;
    }
}
