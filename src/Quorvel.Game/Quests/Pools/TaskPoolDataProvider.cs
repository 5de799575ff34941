using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Productions;
using Quorvel.SeasonPass;

namespace Quorvel.Quests;

/// <summary>Answers questions about the tasks of the day and of the season.</summary>
public interface ITaskPoolDataProvider
{
    List<PoolTaskVO> GetTasks();

    /// <summary>By the id of what there is to do, not of the pool's entry.</summary>
    PoolTaskVO? GetTask(string taskId);

    /// <summary>When other tasks take the place of these; the smallest date for a pool that was never filled.</summary>
    DateTime GetEndTime(PoolType poolType);

    /// <summary>Tasks of the season pass count only for those who have it, and none while the pool is locked.</summary>
    List<PoolTaskVO> GetCollectableTasks(PoolType poolType);

    bool IsTaskPoolUnlocked(PoolType poolType);
}

public sealed class TaskPoolDataProvider(
    PoolTaskModel model,
    IProductionDataProvider productions,
    ISeasonPassLadderDataProvider seasonPass,
    IGameDefinitionDataProvider definitions,
    IResourcesDataProvider resources) : ITaskPoolDataProvider
{
    public List<PoolTaskVO> GetTasks() => model.GetTasks();
    public PoolTaskVO? GetTask(string taskId) => model.GetTasks().Find(task => task.Definition.Task?.Id == taskId);

    public DateTime GetEndTime(PoolType poolType) =>
        productions.GetProductionForSourceAndSlot(TaskPools.GetSourceId(poolType), TaskPools.Slot)?.EndsAt ?? DateTime.MinValue;

    public List<PoolTaskVO> GetCollectableTasks(PoolType poolType)
    {
        if (!IsTaskPoolUnlocked(poolType))
            return [];
        var hasPass = seasonPass.SeasonPassPurchased;
        return GetTasks().FindAll(task =>
            task.PoolType == poolType && (hasPass || !task.IsPremium) && task.Definition.Task is { } what && task.IsCollectable(what));
    }

    public bool IsTaskPoolUnlocked(PoolType poolType) =>
        resources.GetResourceAmount(ResourceIds.Trophies) >= definitions.GetRequiredTrophies(poolType);
}

/// <summary>The pools that fill up by themselves. A production keeps the time of each: it is saved with all the others.</summary>
public static class TaskPools
{
    public static int GetCollectablePoolTaskCount(this ITaskPoolDataProvider pools, PoolType poolType) => pools.GetCollectableTasks(poolType).Count;

    public const int Slot = 0;

    public static readonly (PoolType Type, TimeSpan Duration)[] Refilled =
        [(PoolType.Daily, TimeSpan.FromDays(1)), (PoolType.Seasonal, TimeSpan.FromDays(3))];

    /// <summary>Names the production, the pool's entries and its constants.</summary>
    public static string GetSourceId(PoolType poolType) => poolType switch
    {
        PoolType.Daily => "questPoolDaily",
        PoolType.Seasonal => "questPoolSeasonalEasy",
        _ => poolType.ToString(),
    };

    /// <summary>Where the player learns what is new in it.</summary>
    public static IndicatorContext GetContext(PoolType poolType) => poolType switch
    {
        PoolType.Daily => IndicatorContext.QuestsDaily,
        PoolType.Seasonal => IndicatorContext.QuestsSeasonal,
        _ => IndicatorContext.None,
    };
}
