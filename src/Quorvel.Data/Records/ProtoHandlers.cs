using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Handles one class of records.</summary>
public interface IProtoHandler
{
    /// <summary>The exact class of records that it handles.</summary>
    Type HandledRecordType { get; }

    Task Handle(NakamaMessage message, bool isSocketPush);
}

public abstract class BaseProtoHandler<T> : IProtoHandler where T : NakamaMessage
{
    protected LocalLogger Logger { get; } = new(LoggerNetwork.GameNetwork_NakamaMessaging);

    public Type HandledRecordType => typeof(T);

    /// <summary>Yields to the main loop after each record, so that a burst of them doesn't delay a frame.</summary>
    public async Task Handle(NakamaMessage message, bool isSocketPush)
    {
        Handle((T)message, isSocketPush);
        await Task.Yield();
    }

    protected abstract void Handle(T message, bool isSocketPush);
}

/// <summary>For records that are handled asynchronously.</summary>
public abstract class AsyncProtoHandler<T> : IProtoHandler where T : NakamaMessage
{
    public Type HandledRecordType => typeof(T);

    public async Task Handle(NakamaMessage message, bool isSocketPush) => await Handle((T)message, isSocketPush);

    protected abstract Task Handle(T message, bool isSocketPush);
}

/// <summary>The response of calls without a result.</summary>
public sealed class VoidProtoResponse : NakamaMessage;

public sealed class VoidProtoHandler : BaseProtoHandler<VoidProtoResponse>
{
    protected override void Handle(VoidProtoResponse message, bool isSocketPush)
    {
    }
}
