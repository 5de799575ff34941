using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.SeasonPass;
using Quorvel.Ui;
using QuestTexts = Quorvel.Localization.LocaKeys.Features.Quests;

namespace Quorvel.Quests;

/// <summary>The daily or seasonal tasks, with the time until they are replaced. If the pool is locked, shows the required trophies instead.</summary>
public sealed class QuestPoolTabPresenter : QuestsTabPresenter
{
    [Authored] PoolType pool;
    [Authored] CountdownText timer = null!;
    [Authored] SceneObject doneView = null!;
    [Authored] AnimatedIconView doneGuard = null!;
    [Authored] SceneObject lockedView = null!, unlockedView = null!;
    [Authored] Text lockedDescription = null!;
    [Authored] Slider lockedBar = null!;
    [Authored] Text lockedProgress = null!;

    [Inject] readonly ITaskPoolDataProvider pools = null!;
    [Inject] readonly ITaskPoolService poolService = null!;
    [Inject] readonly ISeasonPassLadderDataProvider seasonPass = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;
    [Inject] readonly IUiService ui = null!;

    bool IsDaily => pool == PoolType.Daily;
    long Trophies => resources.GetResourceAmount(ResourceIds.Trophies);
    public override QuestsTabType TabType => IsDaily ? QuestsTabType.Daily : QuestsTabType.Seasonal;
    protected override IndicatorContext Context => TaskPools.GetContext(pool);
    protected override bool IsLocked => Trophies < Quests.GetRequiredUnlockAmount(TabType);

    protected override void OnEnabled()
    {
        RefreshOn<TaskPoolMessages.PoolTaskCollected>();
        RefreshOn<TaskPoolMessages.PoolTaskUpdated>();
        RefreshOn<TaskPoolMessages.PoolTasksUpdated>();
        RefreshOn<TaskPoolMessages.PoolTaskProgressUpdated>();
        RefreshOn<LadderMessages.SeasonPassPurchasedMessage>();
    }

    protected override void SetView()
    {
        lockedView.SetActive(IsLocked);
        unlockedView.SetActive(!IsLocked);
        if (IsLocked)
        {
            var required = Quests.GetRequiredUnlockAmount(TabType);
            lockedDescription.Content = Loca.GetText(IsDaily ? QuestTexts.Quest_Dailies_locked : QuestTexts.Quest_Seasonal_locked);
            lockedBar.NormalizedValue = (float)Trophies / required;
            lockedProgress.Content = NumberLocalization.ToProgress(Trophies, required);
            return;
        }

        timer.SetEndTimeAndStartCountdown(pools.GetEndTime(pool));
        List<QuestTaskItemData> tasks =
            [.. GetSortedPoolTasks(pools.GetTasks().Where(task => task.PoolType == pool && task.Definition.Task is not null)).Select(CreateEntry)];
        ShowTasks(tasks);
        doneView.SetActive(tasks.Count == 0);
        if (tasks.Count == 0)
            doneGuard.LoadAndPlayUnit(Guard, Animations.UnitAnimations.Celebration, showBackground: false);
    }

    /// <summary>Collectable tasks first, then available ones, then those that need the season pass; within each group, the most advanced first.</summary>
    IEnumerable<PoolTaskVO> GetSortedPoolTasks(IEnumerable<PoolTaskVO> tasks)
    {
        var hasPass = seasonPass.SeasonPassPurchased;
        return tasks
            .OrderByDescending(task => task.IsCollectable(task.Definition.Task!) && (hasPass || !task.IsPremium))
            .ThenBy(task => task.IsPremium && !hasPass)
            .ThenByDescending(task => task.GetProgressPercentage(task.Definition.Task!))
            .ThenByDescending(task => task.Definition.Difficulty);
    }

    QuestTaskItemData CreateEntry(PoolTaskVO task)
    {
        var definition = task.Definition;
        return new(
            definition.DefinitionId, definition.Task!, definition.Rewards, task.GetTaskProgressionEntry(definition.Task!.Id)!, Context, task.IsPremium,
            Collect: source => poolService.CollectTask(definition, source));
    }

    [AuthoredAction]
    public void OnTimerClicked() => ui.Open(new GenericTextUiData(
        Loca.GetText(LocaKeys.Base.Generic.Info),
        Loca.GetText(IsDaily ? QuestTexts.Quest_Dailies_Timer_Description : QuestTexts.Quest_Seasonal_Timer_Description)));
}
