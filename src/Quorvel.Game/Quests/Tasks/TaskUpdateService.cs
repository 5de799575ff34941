using Quorvel.Data.Tasks;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>How much an event adds to a task; it may also take away.</summary>
public delegate long TaskProgressUpdater<in TTask>(TTask task, TaskProgressionEntry progress) where TTask : Task;

/// <summary>
/// Carries one event into career and pools. All kinds of tasks are counted first, then the next ones open: what opened with an event gains
/// nothing from it.
/// </summary>
public interface ITaskUpdateService
{
    void UpdateSingle<TTask>(TaskProgressUpdater<TTask> updater) where TTask : Task;
    void Update(Action<IUpdateSession> transaction);

    public interface IUpdateSession
    {
        void UpdateProgress<TTask>(TaskProgressUpdater<TTask> updater) where TTask : Task;
    }
}

public sealed class TaskUpdateService(IQuestService quests, ITaskPoolService pools) : ITaskUpdateService
{
    public void UpdateSingle<TTask>(TaskProgressUpdater<TTask> updater) where TTask : Task =>
        Update(session => session.UpdateProgress(updater));

    public void Update(Action<ITaskUpdateService.IUpdateSession> transaction)
    {
        var session = new UpdateSession(quests, pools);
        try
        {
            transaction(session);
        }
        finally
        {
            // A task that cannot be counted must not bring the career to a halt.
            quests.UnlockNextTasks(session.CompletedTasks);
        }
    }

    /// <summary>Of its own for each event: one that is told of while another is counted must not open tasks for it.</summary>
    sealed class UpdateSession(IQuestService quests, ITaskPoolService pools) : ITaskUpdateService.IUpdateSession
    {
        public Dictionary<QuestlineVO, int> CompletedTasks { get; } = [];

        public void UpdateProgress<TTask>(TaskProgressUpdater<TTask> updater) where TTask : Task
        {
            quests.UpdateProgress(updater, CompletedTasks);
            pools.UpdateProgress(updater);
        }
    }
}
