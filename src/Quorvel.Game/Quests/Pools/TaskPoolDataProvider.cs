using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Productions;
using Quorvel.SeasonPass;

namespace Quorvel.Quests;

/// <summary>Provides the daily, seasonal and hidden tasks.</summary>
public interface ITaskPoolDataProvider
{
    List<PoolTaskVO> GetTasks();

    /// <summary>Finds a task by its own ID, not by that of its pool entry.</summary>
    PoolTaskVO? GetTask(string taskId);

    /// <summary>When the pool's tasks are replaced; <see cref="DateTime.MinValue"/> if the pool was never filled.</summary>
    DateTime GetEndTime(PoolType poolType);

    /// <summary>Excludes premium tasks if the player doesn't have the season pass. Empty while the pool is locked.</summary>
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

/// <summary>The pools that are refilled regularly. A production keeps each pool's time, and is saved with all others.</summary>
public static class TaskPools
{
    public static int GetCollectablePoolTaskCount(this ITaskPoolDataProvider pools, PoolType poolType) => pools.GetCollectableTasks(poolType).Count;

    public const int Slot = 0;

    public static readonly (PoolType Type, TimeSpan Duration)[] Refilled =
        [(PoolType.Daily, TimeSpan.FromDays(1)), (PoolType.Seasonal, TimeSpan.FromDays(3))];

    /// <summary>The ID of the pool's production, task entries and constants.</summary>
    public static string GetSourceId(PoolType poolType) => poolType switch
    {
        PoolType.Daily => "questPoolDaily",
        PoolType.Seasonal => "questPoolSeasonalEasy",
        _ => poolType.ToString(),
    };

    /// <summary>The indicator context for the pool's new tasks.</summary>
    public static IndicatorContext GetContext(PoolType poolType) => poolType switch
    {
        PoolType.Daily => IndicatorContext.QuestsDaily,
        PoolType.Seasonal => IndicatorContext.QuestsSeasonal,
        _ => IndicatorContext.None,
    };
}
