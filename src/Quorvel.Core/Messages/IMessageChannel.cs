namespace Quorvel.Core;

/// <summary>
/// Delivers messages synchronously to the subscribers of exactly their type. Callbacks are grouped by subscriber, by default the
/// callback's target, and can be removed together.
/// </summary>
public interface IMessageChannel
{
    int Id { get; }
    bool IsMuted { get; }

    void Subscribe<T>(Action<T> callback, object? subscriber = null) where T : IMessage;
    void Unsubscribe<T>(Action<T> callback, object? subscriber = null) where T : IMessage;
    void UnsubscribeAll(object subscriber);
    void UnsubscribeAll();
    void ClearAllChannelSubscriptions();

    /// <summary>Subscribes to every message. Watchers remain when the subscriptions are cleared.</summary>
    void WatchAll(Action<IMessage> callback, object? watcher = null);
    void UnWatch(Action<IMessage> callback, object? watcher = null);
    void UnWatchAll(object watcher);

    void Publish<T>(T message) where T : IMessage;

    void Mute();
    void Unmute();
}

/// <summary>A channel that keeps its published messages.</summary>
public interface IHistoryChannel
{
    /// <summary>Delivers all earlier messages to the callback, then subscribes it.</summary>
    void SubscribeWithHistory<T>(Action<T> callback, object? subscriber = null) where T : IMessage;
    void ClearHistory();
}

/// <summary>Marks the channel that every hub has.</summary>
public interface IMessageHubMainChannel : IMessageChannel;
