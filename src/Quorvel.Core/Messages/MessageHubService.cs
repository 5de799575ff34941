using System.Runtime.CompilerServices;

namespace Quorvel.Core;

public sealed class MessageHubService : IMessageHubService
{
    readonly IMessageHubMainChannel mainChannel;
    readonly List<(int Id, IMessageChannel Channel)> channels = [];
    int lastId = -1;

    public MessageHubService(IMessageHubMainChannel mainChannel)
    {
        this.mainChannel = mainChannel;
        RegisterChannel(mainChannel);
    }

    public int Id => RuntimeHelpers.GetHashCode(this);
    public bool IsMuted => mainChannel.IsMuted;

    public void Subscribe<T>(Action<T> callback, object? subscriber = null) where T : IMessage =>
        mainChannel.Subscribe(callback, subscriber);

    public void Subscribe<T>(Action<T> callback, IMessageChannel channel, object? subscriber = null) where T : IMessage =>
        channel.Subscribe(callback, subscriber);

    public void Unsubscribe<T>(Action<T> callback, object? subscriber = null) where T : IMessage =>
        mainChannel.Unsubscribe(callback, subscriber);

    public void Unsubscribe<T>(Action<T> callback, IMessageChannel channel, object? subscriber = null) where T : IMessage =>
        channel.Unsubscribe(callback, subscriber);

    public void UnsubscribeAll(object subscriber)
    {
        foreach (var (_, channel) in channels)
            channel.UnsubscribeAll(subscriber);
    }

    public void UnsubscribeAllFromOneChannel(object subscriber, IMessageChannel channel) => channel.UnsubscribeAll(subscriber);

    public void UnsubscribeAll() => ClearAllChannelSubscriptions();

    public void ClearAllChannelSubscriptions()
    {
        foreach (var (_, channel) in channels)
            channel.ClearAllChannelSubscriptions();
    }

    public void WatchAll(Action<IMessage> callback, object? watcher = null) => mainChannel.WatchAll(callback, watcher);

    public void WatchAll(Action<IMessage> callback, IMessageChannel channel, object? watcher = null) =>
        channel.WatchAll(callback, watcher);

    public void WatchAllOnAllChannels(Action<IMessage> callback, object? watcher = null)
    {
        foreach (var (_, channel) in channels)
            channel.WatchAll(callback, watcher);
    }

    public void UnWatch(Action<IMessage> callback, object? watcher = null) => mainChannel.UnWatch(callback, watcher);

    public void UnWatch(Action<IMessage> callback, IMessageChannel channel, object? watcher = null) =>
        channel.UnWatch(callback, watcher);

    public void UnWatchAll(object watcher)
    {
        foreach (var (_, channel) in channels)
            channel.UnWatchAll(watcher);
    }

    public void UnWatchAllFromOneChannel(object watcher, IMessageChannel channel) => channel.UnWatchAll(watcher);

    public void Publish<T>(T message) where T : IMessage => PublishOnAllChannels(message);

    public void Publish<T>(T message, IMessageChannel channel) where T : IMessage => channel.Publish(message);

    public void PublishOnAllChannels<T>(T message) where T : IMessage
    {
        // Indexed loop: callbacks may register channels, which then receive this message too.
        for (var i = 0; i < channels.Count; i++)
            channels[i].Channel.Publish(message);
    }

    public void Mute() => mainChannel.Mute();

    public void Unmute() => mainChannel.Unmute();

    public int RegisterChannel(IMessageChannel channel)
    {
        var id = GetNextUniqueId();
        channels.Add((id, channel));
        return id;
    }

    public int GetNextUniqueId() => ++lastId;

    public bool ChannelExists(int id) => channels.Exists(entry => entry.Id == id);

    public IMessageChannel GetChannel(int id) =>
        ChannelExists(id) ? channels.Find(entry => entry.Id == id).Channel : throw new ChannelDoesNotExistsException(id);
}
