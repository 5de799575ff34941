using Quorvel.Core;
using Quorvel.Data.Tasks;

namespace Quorvel.Quests;

public static class TaskPoolMessages
{
    /// <summary>A task was added or replaced.</summary>
    public sealed record PoolTaskUpdated(PoolTaskVO PoolTask) : IMessage;

    /// <summary>Several tasks were added.</summary>
    public sealed record PoolTasksUpdated : IMessage;

    /// <summary>Published after each counted event, even if no task has progressed.</summary>
    public sealed record PoolTaskProgressUpdated : IMessage;

    public sealed record PoolTaskCollected(string PoolTaskEntryId) : IMessage;

    /// <summary>The daily tasks have expired, and are about to be replaced.</summary>
    public sealed record OfflineTaskPoolTimerElapsed : IMessage;
}
