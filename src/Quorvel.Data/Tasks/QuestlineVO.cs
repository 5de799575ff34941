using Quorvel.Core;

namespace Quorvel.Data.Tasks;

public enum QuestlineState
{
    Unseen = 0,
    Accepted = 1,
    Completable = 2,
    Completed = 3,
}

/// <summary>The player's progress in a stage of the career.</summary>
public sealed class QuestlineVO(QuestlineDefinition definition, QuestlineState state, Dictionary<string, TaskProgressionEntry> progression)
    : ValueObjectWithDefinition<QuestlineDefinition>(definition), ISeedProvider
{
    public QuestlineState State { get; set; } = state;

    /// <summary>One entry for every task of the stage.</summary>
    public Dictionary<string, TaskProgressionEntry> Progression { get; } = progression;

    public TaskProgressionEntry? GetTaskProgressionEntry(string taskId) => Progression.GetValueOrDefault(taskId);

    public int GetCompletedQuestsAmount() => Progression.Values.Count(entry => entry.State is TaskState.Collectable or TaskState.Collected);

    public long GetRandomSeed() => PseudoRandom.GetSeedFromString(DefinitionId);
}
