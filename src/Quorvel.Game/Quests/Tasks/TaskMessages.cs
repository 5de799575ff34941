using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>What happens to the tasks of the pools. The career tells of its own with <see cref="QuestMessages"/>.</summary>
public static class TaskMessages
{
    /// <param name="TaskProgression">After the change.</param>
    /// <param name="OldValue">Before it.</param>
    public sealed record TaskProgressUpdatedMessage(
        Task Task, TaskProgressionEntry TaskProgression, long OldValue, IReadOnlyList<IReward> Rewards) : IMessage;

    public sealed record TaskCollectableMessage(
        Task Task,
        PoolType PoolType,
        TaskProgressionEntry TaskProgression,
        TaskPoolEntryDefinition TaskPoolEntryDefinition,
        IReadOnlyList<IReward> Rewards) : IMessage;
}
