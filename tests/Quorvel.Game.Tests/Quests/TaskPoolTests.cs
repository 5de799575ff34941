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

    /// <summary>Lets two seconds pass: nothing may come twice.</summary>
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
    public void Each_pool_renews_at_its_midnight_however_often_one_looks()
    {
        Win(99);
        Assert.Equal("", At("2026-03-28 12:00"));
        Win(1);
        Assert.Equal("questPoolDaily questPoolSeasonalEasy", At("2026-03-28 13:00"));

        Assert.Equal("", At("2026-03-28 23:59:58"));
        Assert.Equal("questPoolDaily", At("2026-03-29 00:00"));
        Assert.Equal("questPoolDaily", At("2026-03-30 08:00"));
        Assert.Equal("questPoolDaily questPoolSeasonalEasy", At("2026-03-31 00:00"));

        // A long holiday, and a clock that went two hours back at its end.
        Assert.Equal("questPoolDaily questPoolSeasonalEasy", At("2026-05-01 01:00"));
        Assert.Equal("", At("2026-04-30 23:00"));

        // Whoever falls below the mark keeps what he has, and gets nothing new before he is back.
        Win(-20);
        Assert.Equal("", At("2026-05-02 00:00"));
        Win(20);
        Assert.Equal("questPoolDaily", At("2026-05-02 09:00"));
    }

    [Fact]
    public void A_clock_that_was_years_ahead_does_not_leave_the_pools_empty_for_years()
    {
        Win(100);
        At("2031-01-01 12:00");
        Assert.Equal("questPoolDaily questPoolSeasonalEasy", At("2026-05-01 12:00"));
        Assert.Equal("questPoolDaily", At("2026-05-02 12:00"));
    }

    [Fact]
    public void A_day_brings_three_free_tasks_and_one_for_owners_of_the_season_pass()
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
    public void A_collected_task_pays_once_and_is_gone_until_it_is_drawn_again()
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
