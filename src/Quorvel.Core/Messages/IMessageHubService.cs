namespace Quorvel.Core;

/// <summary>Where the parts of the game meet without knowing each other: subscriptions go to the main channel, messages to all.</summary>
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
