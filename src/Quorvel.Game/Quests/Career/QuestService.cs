using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Engine;
using Quorvel.Offline;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>Leads the player through the career, and remembers which progress he has not seen yet.</summary>
public interface IQuestService
{
    void UpdateQuestline(QuestlineVO questline);

    /// <param name="completedTasks">Takes the place of each task that is full now.</param>
    void UpdateProgress<TTask>(TaskProgressUpdater<TTask> updater, Dictionary<QuestlineVO, int> completedTasks) where TTask : Task;

    /// <summary>Opens what comes after the tasks that are full.</summary>
    void UnlockNextTasks(IReadOnlyDictionary<QuestlineVO, int> completedTasks);

    /// <param name="source">Among the views: there the rewards fly off.</param>
    void CollectTask(QuestTaskDefinition definition, Vector3 source);

    /// <inheritdoc cref="CollectTask"/>
    void CollectQuestline(QuestlineDefinition questlineDefinition, Vector3 source);

    /// <summary>Where the latest stage is over, the next one begins.</summary>
    void ContinueCareer();

    List<QuestTaskProgress> GetNewQuestProgress();

    /// <summary>The player has seen all of it.</summary>
    void ConsumeNewQuestProgress();
}

public sealed class QuestService(
    QuestModel model, ITaskDataProvider tasks, IRewardService rewards, IMessageHubService messageHub, IGameDefinitionDataProvider definitions)
    : IQuestService, IInitializable, IDisposable
{
    /// <summary>The daily and seasonal tasks tell of their progress by message; it is shown together with that of the career.</summary>
    public void Initialize() => messageHub.Subscribe<TaskMessages.TaskProgressUpdatedMessage>(
        message => model.AddQuestlineProgress(message.Task, message.OldValue, message.TaskProgression, message.Rewards), this);

    public void Dispose() => messageHub.UnsubscribeAll(this);

    public void UpdateQuestline(QuestlineVO questline)
    {
        model.Store(questline);
        messageHub.Publish(new QuestMessages.CareerQuestsUpdated());
    }

    public void UpdateProgress<TTask>(TaskProgressUpdater<TTask> updater, Dictionary<QuestlineVO, int> completedTasks) where TTask : Task
    {
        // A copy: a listener may add the next stage while the loop runs.
        foreach (var questline in model.Questlines.Where(questline => questline.State == QuestlineState.Accepted).ToList())
        {
            var definitions = questline.Definition.Tasks;
            var index = definitions.FindIndex(definition =>
                definition.Task is TTask && questline.Progression[definition.Task.Id].State == TaskState.Active);
            if (index >= 0 && UpdateProgress(questline, definitions[index], updater).State == TaskState.Collectable)
                completedTasks[questline] = index;
        }
    }

    TaskProgressionEntry UpdateProgress<TTask>(QuestlineVO questline, QuestTaskDefinition definition, TaskProgressUpdater<TTask> updater)
        where TTask : Task
    {
        var entry = questline.Progression[definition.Task.Id];
        var before = entry.Progress;
        if (TaskService.UpdateProgress(questline.Progression, (TTask)definition.Task, updater) > 0)
            model.AddQuestlineProgress(definition.Task, before, entry, definition.Rewards);
        return entry;
    }

    public void UnlockNextTasks(IReadOnlyDictionary<QuestlineVO, int> completedTasks)
    {
        foreach (var (questline, index) in completedTasks)
            UnlockFrom(questline, index + 1);
    }

    /// <summary>A task that the player has fulfilled already is full at once, and opens the next.</summary>
    void UnlockFrom(QuestlineVO questline, int index)
    {
        foreach (var definition in questline.Definition.Tasks.Skip(index))
        {
            var initial = tasks.GetInitialValue(definition.Task);
            var amount = definition.Task.Amount;
            var entry = questline.Progression[definition.Task.Id];
            entry.State = initial < amount ? TaskState.Active : TaskState.Collectable;
            entry.Progress = Math.Clamp(initial, 0, amount);
            // What he had before is news, but no gain.
            if (initial > 0)
                model.AddQuestlineProgress(definition.Task, entry.Progress, entry, definition.Rewards);
            if (entry.State == TaskState.Active)
                return;
        }
    }

    public void CollectTask(QuestTaskDefinition definition, Vector3 source)
    {
        if (model.GetCurrent() is not { } questline
            || questline.GetTaskProgressionEntry(definition.Task.Id) is not { State: TaskState.Collectable } entry)
        {
            CoreLogger.Warning(LoggerGame.Game_Quest, "Trying to collect a task that is not collectable");
            return;
        }

        // First the state, then the goods: a reward that fails must not leave a task that pays twice.
        entry.State = TaskState.Collected;
        if (questline.Progression.Values.All(other => other.State == TaskState.Collected))
            questline.State = QuestlineState.Completable;
        var gained = rewards.GainRewards(definition.Rewards, definition, LootBoxRewards.GetOrigin(definition.Rewards, source));
        messageHub.Publish(new QuestMessages.CareerQuestsUpdated());
        messageHub.Publish(new QuestMessages.QuestTaskCollected());
        messageHub.ShowLootBox(definition.Rewards, gained);
    }

    public void CollectQuestline(QuestlineDefinition questlineDefinition, Vector3 source)
    {
        if (model.GetQuestline(questlineDefinition.DefinitionId) is not { State: QuestlineState.Completable } questline)
        {
            CoreLogger.Warning(LoggerGame.Game_Quest, "Trying to collect a stage that is not collectable");
            return;
        }

        questline.State = QuestlineState.Completed;
        var gained = rewards.GainRewards(questlineDefinition.Rewards, questline, LootBoxRewards.GetOrigin(questlineDefinition.Rewards, source));
        messageHub.Publish(new QuestMessages.CareerQuestsUpdated());
        ContinueCareer();
        messageHub.ShowLootBox(questlineDefinition.Rewards, gained);
    }

    public void ContinueCareer()
    {
        if (model.GetCurrent() is { State: QuestlineState.Completed, Definition.Order: var order }
            && definitions.GetAll<QuestlineDefinition>().Any(stage => stage.Order == order + 1))
            messageHub.Publish(new OfflineModeMessages.LoadNextQuestlineMessage(order + 1));
    }

    public List<QuestTaskProgress> GetNewQuestProgress() => model.GetNewQuestProgress();
    public void ConsumeNewQuestProgress() => model.MarkAllTaskProgressAsSeen();
}
