using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Takes one class of records into the game.</summary>
public interface IProtoHandler
{
    /// <summary>The class of records it takes: exactly that one.</summary>
    Type HandledRecordType { get; }

    Task Handle(NakamaMessage message, bool isSocketPush);
}

public abstract class BaseProtoHandler<T> : IProtoHandler where T : NakamaMessage
{
    protected LocalLogger Logger { get; } = new(LoggerNetwork.GameNetwork_NakamaMessaging);

    public Type HandledRecordType => typeof(T);

    /// <summary>Lets the main loop turn once after each record, so that a burst of them does not cost a frame.</summary>
    public async Task Handle(NakamaMessage message, bool isSocketPush)
    {
        Handle((T)message, isSocketPush);
        await Task.Yield();
    }

    protected abstract void Handle(T message, bool isSocketPush);
}

/// <summary>For records whose handling takes its time.</summary>
public abstract class AsyncProtoHandler<T> : IProtoHandler where T : NakamaMessage
{
    public Type HandledRecordType => typeof(T);

    public async Task Handle(NakamaMessage message, bool isSocketPush) => await Handle((T)message, isSocketPush);

    protected abstract Task Handle(T message, bool isSocketPush);
}

/// <summary>The reply of calls that answer nothing.</summary>
public sealed class VoidProtoResponse : NakamaMessage;

public sealed class VoidProtoHandler : BaseProtoHandler<VoidProtoResponse>
{
    protected override void Handle(VoidProtoResponse message, bool isSocketPush)
    {
    }
}
