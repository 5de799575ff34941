using Quorvel.Data.Tasks;

namespace Quorvel.Quests;

/// <summary>The player's tasks of the day, of the season, and those that nobody sees before they are done.</summary>
public sealed class PoolTaskModel
{
    readonly OrderedDictionary<string, PoolTaskVO> poolTasks = [];

    /// <summary>A list of its own: tasks come and go while others are told of them.</summary>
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
