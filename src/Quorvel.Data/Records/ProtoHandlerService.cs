using Quorvel.Core;

namespace Quorvel.Data;

public enum LoggerNetwork
{
    GameNetwork_Network = 0,
    GameNetwork_NakamaMessaging = 1,
}

/// <summary>The one way of records into the game: hands each to the handler of its class, the latest if there are several.</summary>
public sealed class ProtoHandlerService(Lazy<IReadOnlyList<IProtoHandler>> messageHandlers)
{
    readonly HandlersByClass<IProtoHandler> handlersByClass = new(messageHandlers, handler => handler.HandledRecordType);

    /// <summary>Done when the handler is. What the handler throws, the caller gets.</summary>
    public async Task Handle(NakamaMessage message, bool isSocketPush, bool warnIfNotHandled)
    {
        if (handlersByClass.Find(message.GetType()) is { } handler)
            await handler.Handle(message, isSocketPush);
        else if (warnIfNotHandled)
            CoreLogger.Warning(LoggerNetwork.GameNetwork_Network, $"Unhandled Message Type: {message.GetType().Name}");
    }
}
