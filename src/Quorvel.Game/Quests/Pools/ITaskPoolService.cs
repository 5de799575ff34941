using System.Numerics;
using Quorvel.Data.Tasks;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>Changes the tasks of the day and of the season.</summary>
public interface ITaskPoolService
{
    /// <summary>Adds tasks to those that are there, and watches the pools' times anew.</summary>
    void InitState(IReadOnlyList<PoolTaskVO> tasks);

    void AddOrUpdateTask(PoolTaskVO task);

    void UpdateProgress<TTask>(TaskProgressUpdater<TTask> updater) where TTask : Task;

    /// <param name="source">On the screen: there the rewards fly off.</param>
    void CollectTask(TaskPoolEntryDefinition definition, Vector3 source);

    /// <summary>Watches the pools' times anew.</summary>
    void SetQuestsUpdateTimer();

    void ClearTasks();
    void ClearTasksOfPool(PoolType poolType);
}

/// <summary>How much an event adds to a task; it may also take away.</summary>
public delegate long TaskProgressUpdater<in TTask>(TTask task, TaskProgressionEntry progress) where TTask : Task;
