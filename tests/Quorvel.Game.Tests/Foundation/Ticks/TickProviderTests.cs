using Quorvel.Ticks;

namespace Quorvel.Tests.Ticks;

public sealed class TickProviderTests
{
    readonly TickProvider ticks = new();
    readonly List<string> log = [];

    [Fact]
    public void Slow_rates_report_the_whole_elapsed_time_without_catching_up()
    {
        ticks.Subscribe(dt => log.Add($"5/s {dt:0.00}"), TriggerType.OncePer200Ms);
        ticks.Subscribe(dt => log.Add($"1/s {dt:0.00}"), TriggerType.OncePerSecond);

        for (var i = 0; i < 4; i++)
            ticks.Tick(0.15f);
        Assert.Equal(["5/s 0.30", "5/s 0.30"], log);

        ticks.Tick(2.5f);
        ticks.Tick(0.15f);
        Assert.Equal(["5/s 2.50", "1/s 3.10"], log[2..]);
    }

    [Fact]
    public void Subscription_changes_during_a_tick_apply_to_the_next_one()
    {
        ticks.Subscribe(First, TriggerType.OncePerFrame);
        ticks.Subscribe(Broken, TriggerType.OncePerFrame);
        ticks.Subscribe(Second, TriggerType.OncePerFrame);
        ticks.Subscribe(Second, TriggerType.OncePerFrame);

        ticks.Tick(0.03f);
        Assert.Equal(["first", "second"], log);
        ticks.Tick(0.03f);
        Assert.Equal(["first", "late"], log[2..]);

        ticks.Unsubscribe(First, TriggerType.OncePerFrame);
        ticks.Unsubscribe(Late, TriggerType.OncePerFrame);
        ticks.Tick(0.03f);
        Assert.Equal(4, log.Count);

        void First(float dt)
        {
            log.Add("first");
            ticks.Unsubscribe(Second, TriggerType.OncePerFrame);
            ticks.Subscribe(Late, TriggerType.OncePerFrame);
        }

        void Second(float dt) => log.Add("second");
        void Late(float dt) => log.Add("late");
        void Broken(float dt) => throw new InvalidOperationException("broken");
    }

    [Fact]
    public void Resubscribing_within_a_tick_keeps_the_subscription()
    {
        int left = 2;
        ticks.Subscribe(CountDown, TriggerType.OncePerFrame);
        for (var i = 0; i < 3; i++)
            ticks.Tick(0.03f);
        Assert.Equal(["2", "1", "0"], log);

        // Like a countdown that ends and starts the next one.
        void CountDown(float dt)
        {
            log.Add($"{left--}");
            ticks.Unsubscribe(CountDown, TriggerType.OncePerFrame);
            ticks.Subscribe(CountDown, TriggerType.OncePerFrame);
        }
    }
}
