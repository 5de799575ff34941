using System.Numerics;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>Leads the player through the career, and remembers which progress he has not seen yet.</summary>
public interface IQuestService
{
    void UpdateQuestline(QuestlineVO questline);

    /// <param name="completedTasks">Takes the place of each task that is full now.</param>
    void UpdateProgress<TTask>(TaskProgressUpdater<TTask> updater, Dictionary<QuestlineVO, int> completedTasks) where TTask : Task;

    /// <summary>Opens what comes after the tasks that are full.</summary>
    void UnlockNextTasks(Dictionary<QuestlineVO, int> completedTasks);

    /// <param name="source">On the screen: there the rewards fly off.</param>
    void CollectTask(QuestTaskDefinition definition, Vector3 source);

    /// <inheritdoc cref="CollectTask"/>
    void CollectQuestline(QuestlineDefinition questlineDefinition, Vector3 source);

    List<QuestTaskProgress> GetNewQuestProgress();

    /// <summary>The player has seen all of it.</summary>
    void ConsumeNewQuestProgress();
}

/// <summary>Progress that the player has not seen yet, of the career or of a pool.</summary>
/// <param name="OldValue">Before the latest change.</param>
/// <param name="Progression">The living entry.</param>
public record QuestTaskProgress(Task Task, long OldValue, TaskProgressionEntry Progression, IReadOnlyList<IReward> Rewards);
