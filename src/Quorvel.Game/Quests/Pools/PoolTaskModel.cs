using Quorvel.Data.Tasks;

namespace Quorvel.Quests;

/// <summary>The player's daily, seasonal and hidden tasks.</summary>
public sealed class PoolTaskModel
{
    readonly OrderedDictionary<string, PoolTaskVO> poolTasks = [];

    /// <summary>A copy, because listeners may change the tasks during an iteration.</summary>
    public List<PoolTaskVO> GetTasks() => [.. poolTasks.Values];

    public PoolTaskVO? Find(TaskPoolEntryDefinition definition) => poolTasks.GetValueOrDefault(definition.DefinitionId);
    public void AddOrUpdate(PoolTaskVO task) => poolTasks[task.DefinitionId] = task;
    public void Delete(PoolTaskVO task) => poolTasks.Remove(task.DefinitionId);
    public void ClearTasks() => poolTasks.Clear();

    public void ClearTasksOfPool(PoolType type)
    {
        foreach (var task in GetTasks())
        {
            if (task.PoolType == type)
                Delete(task);
        }
    }
}
