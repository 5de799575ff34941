namespace Quorvel.Core;

/// <summary>Keeps all published messages, even those published while muted, until the history is cleared.</summary>
public sealed class CoreHistoryChannel(IMessageHubService? hub = null) : CoreDefaultChannel(hub), IHistoryChannel
{
    readonly Dictionary<Type, List<IMessage>> history = [];

    public override void Publish<T>(T message)
    {
        if (!history.TryGetValue(typeof(T), out var messages))
            history.Add(typeof(T), messages = []);

        messages.Add(message);
        base.Publish(message);
    }

    public void SubscribeWithHistory<T>(Action<T> callback, object? subscriber = null) where T : IMessage
    {
        if (history.TryGetValue(typeof(T), out var messages))
        {
            // A snapshot: the callback may publish.
            foreach (var message in messages.ToArray())
                callback((T)message);
        }

        Subscribe(callback, subscriber);
    }

    public void ClearHistory() => history.Clear();
}
