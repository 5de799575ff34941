using Quorvel.Core;

namespace Quorvel.Data.Records;

public enum LoggerNetwork
{
    GameNetwork_Network = 0,
    GameNetwork_NakamaMessaging = 1,
}

/// <summary>The one way of records into the game: hands each to the handler of its class, the latest if there are several.</summary>
public sealed class ProtoHandlerService
{
    readonly Dictionary<Type, IProtoHandler> messageHandlers = [];

    public void Init(List<IProtoHandler> messageHandlers)
    {
        foreach (var handler in messageHandlers)
            this.messageHandlers[handler.HandledRecordType] = handler;
    }

    /// <summary>Done when the handler is. What the handler throws, the caller gets.</summary>
    public async Task Handle(NakamaMessage message, bool isSocketPush, bool warnIfNotHandled)
    {
        if (messageHandlers.TryGetValue(message.GetType(), out var handler))
            await handler.Handle(message, isSocketPush);
        else if (warnIfNotHandled)
            CoreLogger.Warning(LoggerNetwork.GameNetwork_Network, $"Unhandled Message Type: {message.GetType().Name}");
    }
}
