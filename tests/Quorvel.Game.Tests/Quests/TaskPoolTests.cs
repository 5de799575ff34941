using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Productions;
using Quorvel.Quests;
using Quorvel.SeasonPass;
using Quorvel.StatusIndicators;
using Quorvel.Ticks;

namespace Quorvel.Tests.Quests;

public sealed class TaskPoolTests : MainScene, IDateTimeWrapper, ITickProvider
{
    readonly List<string> refilled = [];
    Action<float> everySecond = null!;

    public TaskPoolTests()
    {
        var refill = new TaskPoolRefill(
            this, new DateTimeProvider(this), Hub, Resolve<IGameDefinitionDataProvider>(), Resolve<IResourcesDataProvider>(),
            Resolve<IProductionService>(), Resolve<ITaskPoolService>(), Pools, Resolve<IStatusIndicatorService>());
        refill.Initialize();
        Hub.Publish(new GameDesignMessages.GameDesignDefinitionUpdated());
        Hub.Subscribe<ProductionMessages.ProductionUpdated>(message => refilled.Add(message.SourceId), this);
    }

    public DateTime UtcNow { get; private set; }

    static IMessageHubService Hub => Resolve<IMessageHubService>();
    static ITaskPoolDataProvider Pools => Resolve<ITaskPoolDataProvider>();

    void ITickProvider.Subscribe(Action<float> action, TriggerType type) => everySecond = action;
    void ITickProvider.Unsubscribe(Action<float> action, TriggerType type) { }

    /// <summary>Ticks twice, one second apart, to check that nothing is refilled twice.</summary>
    string At(string time)
    {
        UtcNow = DateTime.Parse(time + "Z", null, System.Globalization.DateTimeStyles.AdjustToUniversal);
        refilled.Clear();
        everySecond(1);
        UtcNow += TimeSpan.FromSeconds(1);
        everySecond(1);
        return string.Join(' ', refilled);
    }

    static void Win(long trophies) => Resolve<IResourceService>().ModifyResource("trophies", trophies);

    [Fact]
    public void Each_pool_is_refilled_once_when_its_time_is_over()
    {
        Win(99);
        Assert.Equal("", At("2026-03-28 12:00"));
        Win(1);
        Assert.Equal("questPoolDaily questPoolSeasonalEasy", At("2026-03-28 13:00"));

        Assert.Equal("", At("2026-03-28 23:59:58"));
        Assert.Equal("questPoolDaily", At("2026-03-29 00:00"));
        Assert.Equal("questPoolDaily", At("2026-03-30 08:00"));
        Assert.Equal("questPoolDaily questPoolSeasonalEasy", At("2026-03-31 00:00"));

        // A long absence, followed by a clock that was set back two hours.
        Assert.Equal("questPoolDaily questPoolSeasonalEasy", At("2026-05-01 01:00"));
        Assert.Equal("", At("2026-04-30 23:00"));

        // Players who fall below the required trophies keep their tasks, but get no new ones until they are above again.
        Win(-20);
        Assert.Equal("", At("2026-05-02 00:00"));
        Win(20);
        Assert.Equal("questPoolDaily", At("2026-05-02 09:00"));
    }

    [Fact]
    public void A_refill_with_a_clock_years_ahead_does_not_block_later_ones()
    {
        Win(100);
        At("2031-01-01 12:00");
        Assert.Equal("questPoolDaily questPoolSeasonalEasy", At("2026-05-01 12:00"));
        Assert.Equal("questPoolDaily", At("2026-05-02 12:00"));
    }

    [Fact]
    public void The_daily_pool_has_three_free_tasks_and_one_for_the_season_pass()
    {
        Win(100);
        At("2026-05-01 12:00");

        var daily = Pools.GetTasks().FindAll(task => task.PoolType == PoolType.Daily);
        Assert.Equal([false, false, false, true], daily.Select(task => task.IsPremium));
        Assert.Equal(4, daily.Select(task => task.DefinitionId).Distinct().Count());
        Assert.All(daily, task => Assert.True(task.Definition is { Pool: "questPoolDaily", TrophiesMin: <= 100 }));

        Resolve<ISeasonPassPremiumLadderService>().SetSeasonPassBought(false);
        foreach (var task in daily)
            task.Progress.Values.Single().State = TaskState.Collectable;
        Assert.Equal(3, Pools.GetCollectablePoolTaskCount(PoolType.Daily));
        Resolve<ISeasonPassPremiumLadderService>().SetSeasonPassBought(true);
        Assert.Equal(4, Pools.GetCollectablePoolTaskCount(PoolType.Daily));
    }

    [Fact]
    public void A_collected_task_pays_once_and_leaves_the_pool()
    {
        Win(100);
        At("2026-05-01 12:00");
        var task = Pools.GetTasks()[0];
        var service = Resolve<ITaskPoolService>();
        List<string> collected = [];
        Hub.Subscribe<TaskPoolMessages.PoolTaskCollected>(message => collected.Add(message.PoolTaskEntryId), this);

        service.CollectTask(task.Definition, Vector3.Zero);
        Assert.Empty(collected);
        task.Progress.Values.Single().State = TaskState.Collectable;
        service.CollectTask(task.Definition, Vector3.Zero);
        service.CollectTask(task.Definition, Vector3.Zero);

        Assert.Equal([task.DefinitionId], collected);
        Assert.DoesNotContain(task, Pools.GetTasks());
    }
}
