namespace Quorvel.Core;

public class CoreDefaultChannel(IMessageHubService? hub = null) : Channel(hub)
{
    readonly Dictionary<Type, ICallbackTable> subscribers = [];
    readonly CallbackTable<IMessage> watchers = new();
    int muteCount;

    public override bool IsMuted => muteCount > 0;

    public override void Subscribe<T>(Action<T> callback, object? subscriber = null)
    {
        var owner = GetOwner(callback, subscriber);
        if (!subscribers.TryGetValue(typeof(T), out var table))
            subscribers.Add(typeof(T), table = new CallbackTable<T>());

        ((CallbackTable<T>)table).Add(callback, owner);
    }

    public override void Unsubscribe<T>(Action<T> callback, object? subscriber = null)
    {
        var owner = GetOwner(callback, subscriber);
        if (subscribers.TryGetValue(typeof(T), out var table))
            ((CallbackTable<T>)table).Remove(callback, owner);
    }

    public override void UnsubscribeAll(object subscriber)
    {
        foreach (var table in subscribers.Values)
            table.RemoveAll(subscriber);
    }

    public override void UnsubscribeAll() => ClearAllChannelSubscriptions();

    public override void ClearAllChannelSubscriptions() => subscribers.Clear();

    public override void WatchAll(Action<IMessage> callback, object? watcher = null) =>
        watchers.Add(callback, GetOwner(callback, watcher));

    public override void UnWatch(Action<IMessage> callback, object? watcher = null)
    {
        var owner = GetOwner(callback, watcher);
        if (!watchers.Remove(callback, owner))
            CoreLogger.Warning(CoreLoggerMessageBus.MessageBus_General, $"Watcher {owner} was already unsubscribed.");
    }

    public override void UnWatchAll(object watcher) => watchers.RemoveAll(watcher);

    public override void Publish<T>(T message)
    {
        if (IsMuted)
            return;

        List<Exception>? failures = null;
        if (subscribers.TryGetValue(typeof(T), out var table))
            ((CallbackTable<T>)table).Deliver(message, ref failures);
        if (!watchers.IsEmpty)
            watchers.Deliver(message, ref failures);
        if (failures is null)
            return;

        foreach (var failure in failures)
            CoreLogger.Exception(CoreLoggerMessageBus.MessageBus_General, failure, message);
    }

    public override void Mute() => muteCount++;

    public override void Unmute() => muteCount = Math.Max(0, muteCount - 1);

    static object GetOwner(Delegate callback, object? owner) =>
        owner ?? callback.Target ?? throw new NotSupportedException("Subscribe static functions to a message is not supported!");
}

/// <summary>The channel that every hub has, with the id 0.</summary>
public sealed class CoreMessageHubMainChannel : CoreDefaultChannel, IMessageHubMainChannel;
