using Quorvel.Data.Tasks;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>Returns the change in progress caused by an event, which may be negative.</summary>
public delegate long TaskProgressUpdater<in TTask>(TTask task, TaskProgressionEntry progress) where TTask : Task;

/// <summary>Applies an event to career and pool tasks. All tasks are updated before the next ones are activated, so that these don't count the same event.</summary>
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
            // Activate the next tasks even if an updater throws, or the career would be stuck.
            quests.UnlockNextTasks(session.CompletedTasks);
        }
    }

    /// <summary>Created per event: an event published while another is being counted must not activate tasks for it.</summary>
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
