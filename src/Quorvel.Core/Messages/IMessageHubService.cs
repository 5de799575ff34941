namespace Quorvel.Core;

/// <summary>The game's message bus. By default, subscriptions go to the main channel and messages to all channels.</summary>
public interface IMessageHubService : IMessageChannel
{
    void Subscribe<T>(Action<T> callback, IMessageChannel channel, object? subscriber = null) where T : IMessage;
    void WatchAll(Action<IMessage> callback, IMessageChannel channel, object? watcher = null);
    void UnsubscribeAllFromOneChannel(object subscriber, IMessageChannel channel);
    void UnWatchAllFromOneChannel(object watcher, IMessageChannel channel);
    void Publish<T>(T message, IMessageChannel channel) where T : IMessage;

    int RegisterChannel(IMessageChannel channel);
    int GetNextUniqueId();
}
