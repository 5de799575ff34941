using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>Messages about pool tasks. For the career, see <see cref="QuestMessages"/>.</summary>
public static class TaskMessages
{
    /// <param name="TaskProgression">The progress after the change.</param>
    /// <param name="OldValue">The progress before the change.</param>
    public sealed record TaskProgressUpdatedMessage(
        Task Task, TaskProgressionEntry TaskProgression, long OldValue, IReadOnlyList<IReward> Rewards) : IMessage;

    public sealed record TaskCollectableMessage(
        Task Task,
        PoolType PoolType,
        TaskProgressionEntry TaskProgression,
        TaskPoolEntryDefinition TaskPoolEntryDefinition,
        IReadOnlyList<IReward> Rewards) : IMessage;
}
