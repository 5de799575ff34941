using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>The career stages that the player has reached, and the task progress they have not seen yet.</summary>
public sealed class QuestModel(IMessageHubService messageHub)
{
    readonly Dictionary<string, QuestlineVO> questlines = [];
    readonly OrderedDictionary<string, QuestTaskProgress> newQuestProgress = [];

    public IReadOnlyCollection<QuestlineVO> Questlines => questlines.Values;

    public QuestlineVO? GetQuestline(string id) => questlines.GetValueOrDefault(id);
    public void Store(QuestlineVO questline) => questlines[questline.DefinitionId] = questline;

    /// <summary>Stages are unlocked in order, so the latest one is current, even if it is completed.</summary>
    public QuestlineVO? GetCurrent() => questlines.Values.MaxBy(questline => questline.Definition.Order);

    public List<QuestTaskProgress> GetNewQuestProgress() => [.. newQuestProgress.Values];
    public void MarkAllTaskProgressAsSeen() => newQuestProgress.Clear();

    /// <summary>Keeps only the latest change of each task.</summary>
    public void AddQuestlineProgress(Task task, long oldProgress, TaskProgressionEntry newProgress, IReadOnlyList<IReward> rewards)
    {
        newQuestProgress[task.Id] = new QuestTaskProgress(task, oldProgress, newProgress, rewards);
        messageHub.Publish(QuestMessages.NewQuestProgress.Instance);
    }
}

/// <summary>Progress of a career or pool task that the player has not seen yet.</summary>
/// <param name="OldValue">The progress before the latest change.</param>
/// <param name="Progression">The task's own entry, not a copy.</param>
public record QuestTaskProgress(Task Task, long OldValue, TaskProgressionEntry Progression, IReadOnlyList<IReward> Rewards);
