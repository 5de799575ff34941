using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>The stages of the career that the player has seen, and the progress that he has not seen yet.</summary>
public sealed class QuestModel(IMessageHubService messageHub)
{
    readonly Dictionary<string, QuestlineVO> questlines = [];
    readonly OrderedDictionary<string, QuestTaskProgress> newQuestProgress = [];

    public IReadOnlyCollection<QuestlineVO> Questlines => questlines.Values;

    public QuestlineVO? GetQuestline(string id) => questlines.GetValueOrDefault(id);
    public void Store(QuestlineVO questline) => questlines[questline.DefinitionId] = questline;

    /// <summary>They come one after the other: the last one is where he stands, also when he has finished it.</summary>
    public QuestlineVO? GetCurrent() => questlines.Values.MaxBy(questline => questline.Definition.Order);

    public List<QuestTaskProgress> GetNewQuestProgress() => [.. newQuestProgress.Values];
    public void MarkAllTaskProgressAsSeen() => newQuestProgress.Clear();

    /// <summary>Of each task only the latest step is kept.</summary>
    public void AddQuestlineProgress(Task task, long oldProgress, TaskProgressionEntry newProgress, IReadOnlyList<IReward> rewards)
    {
        newQuestProgress[task.Id] = new QuestTaskProgress(task, oldProgress, newProgress, rewards);
        messageHub.Publish(QuestMessages.NewQuestProgress.Instance);
    }
}

/// <summary>Progress that the player has not seen yet, of the career or of a pool.</summary>
/// <param name="OldValue">Before the latest change.</param>
/// <param name="Progression">The living entry.</param>
public record QuestTaskProgress(Task Task, long OldValue, TaskProgressionEntry Progression, IReadOnlyList<IReward> Rewards);
