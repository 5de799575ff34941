using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Engine;
using Quorvel.Offline;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>Manages the career's progress, and remembers which task progress the player has not seen yet.</summary>
public interface IQuestService
{
    void UpdateQuestline(QuestlineVO questline);

    /// <param name="completedTasks">Receives the index of the completed task for each stage.</param>
    void UpdateProgress<TTask>(TaskProgressUpdater<TTask> updater, Dictionary<QuestlineVO, int> completedTasks) where TTask : Task;

    /// <summary>Activates the tasks that follow the completed ones.</summary>
    void UnlockNextTasks(IReadOnlyDictionary<QuestlineVO, int> completedTasks);

    /// <param name="source">The UI position from which the rewards fly.</param>
    void CollectTask(QuestTaskDefinition definition, Vector3 source);

    /// <inheritdoc cref="CollectTask"/>
    void CollectQuestline(QuestlineDefinition questlineDefinition, Vector3 source);

    /// <summary>Unlocks the next stage if the current one is completed.</summary>
    void ContinueCareer();

    List<QuestTaskProgress> GetNewQuestProgress();

    /// <summary>Marks all task progress as seen.</summary>
    void ConsumeNewQuestProgress();
}

public sealed class QuestService(
    QuestModel model, ITaskDataProvider tasks, IRewardService rewards, IMessageHubService messageHub, IGameDefinitionDataProvider definitions)
    : IQuestService, IInitializable, IDisposable
{
    /// <summary>Pool tasks report their progress by message. It is collected here, to be shown together with that of the career.</summary>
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
        // Iterate over a copy, because a listener may add the next stage.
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

    /// <summary>Tasks whose goal the player has already reached are completed immediately, which activates the next one.</summary>
    void UnlockFrom(QuestlineVO questline, int index)
    {
        foreach (var definition in questline.Definition.Tasks.Skip(index))
        {
            var initial = tasks.GetInitialValue(definition.Task);
            var amount = definition.Task.Amount;
            var entry = questline.Progression[definition.Task.Id];
            entry.State = initial < amount ? TaskState.Active : TaskState.Collectable;
            entry.Progress = Math.Clamp(initial, 0, amount);
            // Progress from before the task's activation is reported, but without a gain.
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

        // Update the state before granting the reward: if that throws, the task must not pay twice.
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
