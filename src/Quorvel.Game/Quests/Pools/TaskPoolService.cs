using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Rewards;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>Changes the daily, seasonal and hidden tasks.</summary>
public interface ITaskPoolService
{
    /// <summary>Adds the tasks, and keeps the existing ones.</summary>
    void InitState(IReadOnlyList<PoolTaskVO> tasks);

    void AddOrUpdateTask(PoolTaskVO task);

    void UpdateProgress<TTask>(TaskProgressUpdater<TTask> updater) where TTask : Task;

    /// <param name="filter">Selects the tasks to update.</param>
    void UpdateProgress<TTask>(Predicate<TTask> filter, TaskProgressUpdater<TTask> updater) where TTask : Task;

    /// <param name="source">The UI position from which the rewards fly.</param>
    void CollectTask(TaskPoolEntryDefinition definition, Vector3 source);

    void ClearTasks();
    void ClearTasksOfPool(PoolType poolType);
}

public sealed class TaskPoolService(PoolTaskModel model, IMessageHubService messageHub, IRewardService rewards, ITaskPoolDataProvider pools)
    : ITaskPoolService
{
    public void InitState(IReadOnlyList<PoolTaskVO> tasks)
    {
        foreach (var task in tasks)
            model.AddOrUpdate(task);
        messageHub.Publish(new TaskPoolMessages.PoolTasksUpdated());
    }

    public void AddOrUpdateTask(PoolTaskVO task)
    {
        model.AddOrUpdate(task);
        messageHub.Publish(new TaskPoolMessages.PoolTaskUpdated(task));
    }

    public void UpdateProgress<TTask>(TaskProgressUpdater<TTask> updater) where TTask : Task => UpdateProgress(static _ => true, updater);

    public void UpdateProgress<TTask>(Predicate<TTask> filter, TaskProgressUpdater<TTask> updater) where TTask : Task
    {
        foreach (var poolTask in model.GetTasks())
        {
            if (poolTask.Definition.Task is TTask task && filter(task) && poolTask.GetTaskProgressionEntry(task.Id) is { } entry)
                UpdateProgress(poolTask, task, entry, updater);
        }

        messageHub.Publish(new TaskPoolMessages.PoolTaskProgressUpdated());
    }

    void UpdateProgress<TTask>(PoolTaskVO poolTask, TTask task, TaskProgressionEntry entry, TaskProgressUpdater<TTask> updater) where TTask : Task
    {
        var before = entry.Progress;
        if (TaskService.UpdateProgress(poolTask.Progress, task, updater) == 0)
            return;

        var definition = poolTask.Definition;
        messageHub.Publish(new TaskMessages.TaskProgressUpdatedMessage(task, entry, before, definition.Rewards));
        if (poolTask.IsAmountFulfilled(task))
            messageHub.Publish(new TaskMessages.TaskCollectableMessage(task, poolTask.PoolType, entry, definition, definition.Rewards));
    }

    public void CollectTask(TaskPoolEntryDefinition definition, Vector3 source)
    {
        if (model.Find(definition) is not { } poolTask
            || definition.Task is not { } task
            || poolTask.GetTaskProgressionEntry(task.Id) is not { State: TaskState.Collectable } entry)
        {
            CoreLogger.Warning(LoggerGame.Game_Quest, $"Quest task {definition.DefinitionId} is not collectable");
            return;
        }

        // Update the state before granting the reward: if that throws, the task must not pay twice.
        entry.State = TaskState.Collected;

        // Seeded with the pool's end time, so that a repeated task doesn't always yield the same hero cards.
        var luck = new TimestampSeedProvider(pools.GetEndTime(poolTask.PoolType));
        var gained = rewards.GainRewards(definition.Rewards, luck, LootBoxRewards.GetOrigin(definition.Rewards, source));

        // A deleted hidden task would start over.
        if (poolTask.PoolType != PoolType.HiddenLifetimeTasks)
            model.Delete(poolTask);
        messageHub.Publish(new TaskPoolMessages.PoolTaskCollected(definition.DefinitionId));
        messageHub.ShowLootBox(definition.Rewards, gained);
    }

    public void ClearTasks() => model.ClearTasks();
    public void ClearTasksOfPool(PoolType poolType) => model.ClearTasksOfPool(poolType);
}
