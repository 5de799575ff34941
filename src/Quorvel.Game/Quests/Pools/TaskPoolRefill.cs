using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Engine;
using Quorvel.Productions;
using Quorvel.StatusIndicators;
using Quorvel.Ticks;

namespace Quorvel.Quests;

/// <summary>
/// Replaces the tasks of a pool when its time is over, always at midnight UTC. Polling every second also covers days of absence, trophies that unlock a pool, and clock changes.
/// </summary>
public sealed class TaskPoolRefill(
    ITickProvider ticks,
    IDateTimeProvider time,
    IMessageHubService messageHub,
    IGameDefinitionDataProvider definitions,
    IResourcesDataProvider resources,
    IProductionService productions,
    ITaskPoolService poolService,
    ITaskPoolDataProvider pools,
    IStatusIndicatorService indicators) : IInitializable, IDisposable
{
    /// <summary>Starts when the game design, which defines the tasks, has been loaded.</summary>
    public void Initialize() => messageHub.Subscribe<GameDesignMessages.GameDesignDefinitionUpdated>(_ => SetQuestsUpdateTimer(), this);

    public void Dispose()
    {
        messageHub.UnsubscribeAll(this);
        ticks.Unsubscribe(OnTick, TriggerType.OncePerSecond);
    }

    void SetQuestsUpdateTimer()
    {
        CoreLogger.Info(LoggerGame.Game_Quest, "Set quests update timer.");
        ticks.Subscribe(OnTick, TriggerType.OncePerSecond);
    }

    void OnTick(float seconds)
    {
        foreach (var (pool, duration) in TaskPools.Refilled)
        {
            if (IsDue(pool, duration) && pools.IsTaskPoolUnlocked(pool))
                Refill(pool, duration);
        }
    }

    /// <summary>Also true if the end is too far ahead: after a refill with a wrong clock, the pool would otherwise stay unchanged for years.</summary>
    bool IsDue(PoolType pool, TimeSpan duration)
    {
        var end = pools.GetEndTime(pool);
        return end <= time.UtcNow || end - time.UtcNow > 2 * duration;
    }

    void Refill(PoolType pool, TimeSpan duration)
    {
        CoreLogger.Info(LoggerGame.Game_Quest, $"{pool} quests refresh timer elapsed.");
        if (pool == PoolType.Daily)
            messageHub.Publish(new TaskPoolMessages.OfflineTaskPoolTimerElapsed());
        var source = TaskPools.GetSourceId(pool);

        // Completed tasks with an uncollected reward stay in the pool.
        var done = pools.GetCollectableTasks(pool);
        poolService.ClearTasksOfPool(pool);
        productions.UpdateProduction(new Production(source, TaskPools.Slot, time.UtcNow.Date, duration));
        var tasks = Draw(pool, source, done);
        poolService.InitState([.. done, .. tasks]);
        indicators.ReplaceIndicator(new(
            TaskPools.GetContext(pool), StatusIndicatorVO.UnspecifiedId, tasks.Count, time.UtcNow, [.. tasks.Select(task => task.DefinitionId)]));
    }

    /// <summary>Draws tasks without duplicates. The last ones are the premium tasks of the season pass.</summary>
    List<PoolTaskVO> Draw(PoolType pool, string source, List<PoolTaskVO> done)
    {
        var constants = definitions.Get<GlobalConstantsDefinition>(source);
        var normal = (int)constants.GetValue("normal");
        var count = normal + (int)constants.GetValue("premium");
        var trophies = resources.GetResourceAmount(ResourceIds.Trophies);
        var candidates = definitions.GetAll<TaskPoolEntryDefinition>()
            .Where(entry => entry.Pool == source && entry.TrophiesMin <= trophies && entry.Task is not null && !done.Exists(task => task.Definition == entry))
            .ToList();

        List<PoolTaskVO> drawn = [];
        while (drawn.Count < count && candidates.Count > 0)
        {
            var index = Rnd.Range(0, candidates.Count);
            var entry = candidates[index];
            candidates.RemoveAt(index);
            drawn.Add(new PoolTaskVO(entry)
            {
                PoolType = pool,
                IsPremium = drawn.Count >= normal,
                Progress = { [entry.Task!.Id] = new(progress: 0, TaskState.Active) },
            });
        }

        return drawn;
    }
}
