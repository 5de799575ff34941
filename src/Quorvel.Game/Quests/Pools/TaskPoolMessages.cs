using Quorvel.Core;
using Quorvel.Data.Tasks;

namespace Quorvel.Quests;

public static class TaskPoolMessages
{
    /// <summary>One task came, or came anew.</summary>
    public sealed record PoolTaskUpdated(PoolTaskVO PoolTask) : IMessage;

    /// <summary>Many came.</summary>
    public sealed record PoolTasksUpdated : IMessage;

    /// <summary>Something was counted, whether or not it moved a task.</summary>
    public sealed record PoolTaskProgressUpdated : IMessage;

    public sealed record PoolTaskCollected(string PoolTaskEntryId) : IMessage;

    /// <summary>The time of the daily tasks is over. They are still there, and others take their place at once.</summary>
    public sealed record OfflineTaskPoolTimerElapsed : IMessage;
}
