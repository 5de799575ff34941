using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Offline;

namespace Quorvel.Quests;

sealed class QuestlinesSaveSection(IQuestDataProvider quests, IQuestService questService, IGameDefinitionDataProvider definitions)
    : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.Questlines;

    public void Gather(OfflineSavegame savegame) => savegame.questLines =
    [
        .. definitions.GetAll<QuestlineDefinition>()
            .Select(definition => quests.GetQuestLine(definition.DefinitionId))
            .OfType<QuestlineVO>()
            .Select(questline => new OfflineSavegame.QuestlineProgress
            {
                id = questline.DefinitionId,
                state = questline.State,
                tasks = TaskProgressRecords.From(questline.Progression),
            }),
    ];

    public void Restore(OfflineSavegame savegame, SaveRestoration restoration)
    {
        restoration.Each(savegame.questLines, saved =>
        {
            if (restoration.Find<QuestlineDefinition>(definitions, saved.id) is { } definition)
                Restore(definition, saved);
        });

        // Unlock the next stage if that failed earlier, or if the career has been extended since.
        questService.ContinueCareer();

        // Restoring the preceding sections has triggered task progress, which is not news to the player.
        questService.ConsumeNewQuestProgress();
    }

    /// <summary>The stage's tasks may have changed since it was saved, so make sure that one of them is active or the stage is completable.</summary>
    void Restore(QuestlineDefinition definition, OfflineSavegame.QuestlineProgress saved)
    {
        var known = TaskProgressRecords.Restore(saved.tasks);
        var questline = new QuestlineVO(definition, saved.state, definition.Tasks.ToDictionary(
            task => task.Task.Id, task => known.GetValueOrDefault(task.Task.Id) ?? new(progress: 0, TaskState.Locked)));
        questService.UpdateQuestline(questline);
        if (questline.State != QuestlineState.Accepted)
            return;

        if (questline.Progression.Values.All(entry => entry.State == TaskState.Collected))
            questline.State = QuestlineState.Completable;
        else if (questline.Progression.Values.All(entry => entry.State != TaskState.Active))
        {
            var last = definition.Tasks.FindLastIndex(task => questline.Progression[task.Task.Id].State != TaskState.Locked);
            questService.UnlockNextTasks(new Dictionary<QuestlineVO, int> { [questline] = last });
        }
    }
}

sealed class PoolTasksSaveSection(ITaskPoolDataProvider pools, ITaskPoolService poolService, IGameDefinitionDataProvider definitions)
    : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.PoolTasks;

    public void Gather(OfflineSavegame savegame) => savegame.poolTasks =
    [
        .. pools.GetTasks().Select(task => new OfflineSavegame.PoolTask
        {
            id = task.DefinitionId,
            playerId = task.PlayerId,
            poolType = task.PoolType,
            isPremium = task.IsPremium,
            tasks = TaskProgressRecords.From(task.Progress),
        }),
    ];

    public void Restore(OfflineSavegame savegame, SaveRestoration restoration)
    {
        if (savegame.poolTasks is null)
            return;

        List<PoolTaskVO> restored = [];
        restoration.Each(savegame.poolTasks, saved =>
        {
            if (restoration.Find<TaskPoolEntryDefinition>(definitions, saved.id) is { } definition)
            {
                var progress = TaskProgressRecords.Restore(saved.tasks);

                // Start over a task without saved progress, which the UI could not display.
                if (definition.Task is { } task)
                    progress.TryAdd(task.Id, new(progress: 0, TaskState.Active));
                restored.Add(new PoolTaskVO(definition)
                {
                    PlayerId = saved.playerId,
                    PoolType = saved.poolType,
                    IsPremium = saved.isPremium,
                    Progress = progress,
                });
            }
        });
        poolService.ClearTasks();
        poolService.InitState(restored);
    }
}

static class TaskProgressRecords
{
    public static List<OfflineSavegame.TaskProgress> From(Dictionary<string, TaskProgressionEntry> progression) =>
        [.. progression.Select(entry => new OfflineSavegame.TaskProgress { id = entry.Key, progress = entry.Value.Progress, state = entry.Value.State })];

    public static Dictionary<string, TaskProgressionEntry> Restore(List<OfflineSavegame.TaskProgress>? saved) =>
        (saved ?? []).ToDictionary(task => task.id!, task => new TaskProgressionEntry(task.progress, task.state));
}
