using Quorvel.Data.Tasks;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>Updates the progress of career and pool tasks alike. Callers must publish the change.</summary>
static class TaskService
{
    /// <returns>The actual change after clamping.</returns>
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
