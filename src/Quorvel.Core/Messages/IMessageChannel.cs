namespace Quorvel.Core;

/// <summary>
/// Brings messages to those who listen for exactly that type, at once and on the publisher's thread. Callbacks are held under
/// their subscriber, by default the object that the callback belongs to, and can be removed together.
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

    /// <summary>Watchers get every message, and stay when the subscriptions are cleared.</summary>
    void WatchAll(Action<IMessage> callback, object? watcher = null);
    void UnWatch(Action<IMessage> callback, object? watcher = null);
    void UnWatchAll(object watcher);

    void Publish<T>(T message) where T : IMessage;

    void Mute();
    void Unmute();
}

/// <summary>A channel that remembers what was published on it.</summary>
public interface IHistoryChannel
{
    /// <summary>Delivers the messages of the past, then subscribes to those of the future.</summary>
    void SubscribeWithHistory<T>(Action<T> callback, object? subscriber = null) where T : IMessage;
    void ClearHistory();
}

/// <summary>Marks the one channel that is always there.</summary>
public interface IMessageHubMainChannel : IMessageChannel;
