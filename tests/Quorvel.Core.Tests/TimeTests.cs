namespace Quorvel.Core.Tests;

public class TimeTests
{
    static readonly DateTime Start = new(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    readonly Device device = new();
    readonly DateTimeProvider time;
    readonly Clock clock;
    readonly List<string> ran = [];

    public TimeTests()
    {
        time = new DateTimeProvider(device);
        clock = new Clock(time);
    }

    [Fact]
    public void Changing_the_boost_never_makes_the_clock_jump()
    {
        Assert.Equal(Start, time.SetTimeBoostFactor(3));
        device.Wait(10);
        Assert.Equal(Start.AddSeconds(30), time.UtcNow);

        time.SetTimeBoostFactor(1);
        device.Wait(5);
        Assert.Equal(Start.AddSeconds(35), time.UtcNow);
        Assert.Equal(-20, time.ClientServerDelta.TotalSeconds);

        time.SetTimeBoostFactor(0);
        device.Wait(5);
        Assert.Equal(Start.AddSeconds(35), time.UtcNow);

        time.Reset();
        Assert.Equal(device.UtcNow, time.UtcNow);
    }

    [Fact]
    public void Server_time_replaces_game_time_and_the_boost_continues_from_there()
    {
        time.SetTimeBoostFactor(2);
        device.Wait(10);
        time.SetCurrentServerTime(Start.AddSeconds(5));
        Assert.Equal(5, time.ClientServerDelta.TotalSeconds);

        device.Wait(10);
        Assert.Equal(Start.AddSeconds(25), time.UtcNow);
        Assert.Equal(-25, time.GetTimeUntil(Start).TotalSeconds);
    }

    [Fact]
    public void Delay_ends_even_if_the_clock_is_set_back()
    {
        clock.DelaySingleCall(() => ran.Add("closed"), TimeSpan.FromSeconds(1));
        clock.Tick();
        Assert.Empty(ran);
        device.Wait(-7200);
        clock.Tick();
        Assert.Equal(["closed"], ran);
    }

    [Fact]
    public void Due_calls_run_one_per_tick_by_time_and_then_by_insertion()
    {
        clock.DelaySingleCall(ran.Add, Start.AddSeconds(2), "later");
        clock.DelaySingleCall(() => ran.Add("last"), TimeSpan.FromSeconds(2));
        clock.DelaySingleCall(() => ran.Add("first"), TimeSpan.Zero);
        clock.DelaySingleCall((a, b) => ran.Add(a + b), Start, "sec", "ond");
        var taken = clock.DelaySingleCall(ran.Add, Start.AddSeconds(1), "taken back");
        clock.RemoveDelayedCall(taken);
        clock.RemoveDelayedCall(taken);
        Assert.Empty(ran);

        clock.Tick();
        Assert.Equal(["first"], ran);
        clock.Tick();
        clock.Tick();
        Assert.Equal(["first", "second"], ran);
        device.Wait(2);
        clock.Tick();
        Assert.Equal(["first", "second", "later"], ran);
        clock.Tick();
        Assert.Equal("last", ran[^1]);
    }

    [Fact]
    public void Failed_calls_are_removed_and_the_next_one_runs()
    {
        clock.DelaySingleCall(() => throw new InvalidOperationException(), Start);
        clock.DelaySingleCall(() => ran.Add("next"), Start);

        Assert.Throws<InvalidOperationException>(clock.Tick);
        clock.Tick();

        Assert.Equal(["next"], ran);
    }

    sealed class Device : IDateTimeWrapper
    {
        public DateTime UtcNow { get; private set; } = Start;

        public void Wait(int seconds) => UtcNow = UtcNow.AddSeconds(seconds);
    }
}
