using Quorvel.Data.Tasks;

namespace Quorvel.Quests;

/// <summary>Answers questions about the tasks of the day and of the season.</summary>
public interface ITaskPoolDataProvider
{
    List<PoolTaskVO> GetTasks();

    /// <summary>When other tasks take the place of these; the smallest date for a pool that was never filled.</summary>
    DateTime GetDailyQuestsEndTime();

    /// <inheritdoc cref="GetDailyQuestsEndTime"/>
    DateTime GetSeasonalQuestsEndTime();

    /// <summary>The production that keeps the pool's time.</summary>
    string GetDailyQuestsProductionSourceId();

    /// <inheritdoc cref="GetDailyQuestsProductionSourceId"/>
    string GetSeasonalQuestsProductionSourceId();

    /// <summary>Tasks of the season pass count only for those who have it.</summary>
    int GetCollectablePoolTaskCount(PoolType poolType);

    /// <summary>By the id of what there is to do, not of the pool's entry.</summary>
    PoolTaskVO? GetTask(string taskId);

    bool IsTaskPoolUnlocked(PoolType poolType);
}
