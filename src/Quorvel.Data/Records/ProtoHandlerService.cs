using Quorvel.Core;

namespace Quorvel.Data;

public enum LoggerNetwork
{
    GameNetwork_Network = 0,
    GameNetwork_NakamaMessaging = 1,
}

/// <summary>Passes each record to the handler for its class. If there are several, the last one is used.</summary>
public sealed class ProtoHandlerService(Lazy<IReadOnlyList<IProtoHandler>> messageHandlers)
{
    readonly HandlersByClass<IProtoHandler> handlersByClass = new(messageHandlers, handler => handler.HandledRecordType);

    /// <summary>Completes with the handler, and propagates its exceptions.</summary>
    public async Task Handle(NakamaMessage message, bool isSocketPush, bool warnIfNotHandled)
    {
        if (handlersByClass.Find(message.GetType()) is { } handler)
            await handler.Handle(message, isSocketPush);
        else if (warnIfNotHandled)
            CoreLogger.Warning(LoggerNetwork.GameNetwork_Network, $"Unhandled Message Type: {message.GetType().Name}");
    }
}
