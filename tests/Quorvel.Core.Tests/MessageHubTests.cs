namespace Quorvel.Core.Tests;

public class MessageHubTests
{
    readonly CoreMessageHubMainChannel main = new();
    readonly MessageHubService hub;
    readonly List<string> heard = [];

    public MessageHubTests() => hub = new MessageHubService(main);

    record Ping(int Number) : IMessage;

    record LoudPing(int Number) : Ping(Number);

    readonly record struct Tick(int Number) : IMessage;

    [Fact]
    public void Exceptions_of_a_subscriber_are_logged_and_affect_no_others()
    {
        using var log = new LogRecorder();
        hub.Subscribe<Ping>(_ => throw new InvalidOperationException("broken"), "first");
        hub.Subscribe<Ping>(ping => heard.Add($"second {ping.Number}"), "second");

        hub.Publish(new Ping(1));
        hub.Publish(new Ping(2));

        Assert.Equal(["second 1", "second 2"], heard);
        Assert.Equal(Enumerable.Repeat("Exception MessageBus_General: broken", 2), log.Lines);
    }

    [Fact]
    public void Messages_reach_subscribers_of_exactly_their_published_type_once()
    {
        Action<Ping> listener = _ => heard.Add("ping");
        hub.Subscribe(listener, this);
        hub.Subscribe(listener, this);
        hub.Subscribe<LoudPing>(_ => heard.Add("loud"), this);

        hub.Publish(new LoudPing(1));
        hub.Publish<Ping>(new LoudPing(1));

        Assert.Equal(["loud", "ping"], heard);
    }

    [Fact]
    public void Of_all_changes_only_Unsubscribe_affects_a_delivery_in_progress()
    {
        void Removed(Ping ping) => heard.Add("removed");
        hub.Subscribe<Ping>(
            _ =>
            {
                heard.Add("first");
                hub.Subscribe<Ping>(_ => heard.Add("newcomer"), "newcomer");
                hub.Unsubscribe<Ping>(Removed, "single");
                hub.UnsubscribeAll("whole");
                hub.UnsubscribeAll("first");
            },
            "first");
        hub.Subscribe<Ping>(Removed, "single");
        hub.Subscribe<Ping>(_ => heard.Add("whole"), "whole");

        hub.Publish(new Ping(1));
        hub.Publish(new Ping(2));

        Assert.Equal(["first", "whole", "newcomer"], heard);
    }

    [Fact]
    public void Watchers_survive_clearing_and_calls_of_Mute_are_counted()
    {
        hub.Subscribe<Ping>(_ => heard.Add("subscriber"), this);
        hub.WatchAll(message => heard.Add($"watched {message}"), this);
        hub.ClearAllChannelSubscriptions();
        hub.Publish(new Tick(1));

        hub.Unmute();
        hub.Mute();
        hub.Mute();
        hub.Unmute();
        hub.Publish(new Tick(2));
        hub.Unmute();
        hub.Publish(new Tick(3));

        Assert.Equal(["watched Tick { Number = 1 }", "watched Tick { Number = 3 }"], heard);
    }

    [Fact]
    public void History_channels_deliver_earlier_messages_even_if_published_while_muted()
    {
        Assert.Equal(1, hub.GetNextUniqueId());
        var history = new CoreHistoryChannel(hub);
        history.Mute();
        hub.Publish(new Ping(1));
        history.Unmute();
        hub.Publish(new Ping(2));

        history.SubscribeWithHistory<Ping>(ping => heard.Add($"{ping.Number}"), this);
        hub.Publish(new Ping(3));

        Assert.Equal(["1", "2", "3"], heard);
        Assert.Same(history, hub.GetChannel(2));
        Assert.Contains("RegisterChannel(\"7\")", Assert.Throws<ChannelDoesNotExistsException>(() => hub.GetChannel(7)).Message);
    }

    [Fact]
    public void Publishing_allocates_nothing()
    {
        var sum = 0;
        hub.Subscribe<Tick>(tick => sum += tick.Number, "one");
        hub.Subscribe<Tick>(tick => sum += tick.Number, "two");
        hub.Publish(new Tick(1));

        Assert.Equal(0, Memory.TakenBy(1000, () => hub.Publish(new Tick(1))));
        Assert.Equal(2002, sum);
    }

    [Fact]
    public void UnsubscribeAll_allocates_nothing_for_unknown_subscribers()
    {
        hub.Subscribe<Tick>(_ => { }, "other");
        hub.UnsubscribeAll("nobody");

        Assert.Equal(0, Memory.TakenBy(() => hub.UnsubscribeAll("nobody")));
    }

    [Fact]
    public void Callbacks_without_an_owner_are_rejected()
    {
        Action<Ping> free = Free;
        Assert.Throws<NotSupportedException>(() => hub.Subscribe(free));
    }

    static void Free(Ping ping)
    {
    }
}
