using Quorvel.Data.Tasks;
using Quorvel.Quests;

namespace Quorvel.Debug;

[DebugCategory("Quests")]
public sealed class DebugQuestOptions : DebugCustomOptions<DebugQuestOptions>
{
    /// <summary>Completes today's quests as if the player had done so: they can be collected, and the player is notified.</summary>
    [DebugEntry("Fulfil Daily Quests")]
    public void FulfilDailyQuests()
    {
        foreach (var poolTask in Get<ITaskPoolDataProvider>().GetTasks().Where(task => task.PoolType == PoolType.Daily))
        {
            var task = poolTask.Definition.Task!;
            var entry = poolTask.Progress[task.Id];
            var before = entry.Progress;
            (entry.Progress, entry.State) = (task.Amount, TaskState.Collectable);
            Publish(new TaskMessages.TaskProgressUpdatedMessage(task, entry, before, poolTask.Definition.Rewards));
        }

        Publish(new TaskPoolMessages.PoolTasksUpdated());
    }
}
