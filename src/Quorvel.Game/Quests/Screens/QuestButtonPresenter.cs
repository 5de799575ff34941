using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Engine;
using Quorvel.StatusIndicators;
using Quorvel.Ui;

namespace Quorvel.Quests;

/// <summary>Opens the quests panel on the tab that is most relevant to the player.</summary>
public sealed class QuestButtonPresenter : UiBehaviour
{
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly ITaskPoolDataProvider pools = null!;
    [Inject] readonly IQuestDataProvider quests = null!;
    [Inject] readonly IStatusIndicatorDataProvider indicators = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;

    [AuthoredAction] public void OpenQuestsScreen() => ui.Open(new QuestPopupData(GetQuestTabOnPriority()));

    /// <summary>Tabs with collectable rewards come first, then those with new tasks, then any unlocked one.</summary>
    QuestsTabType GetQuestTabOnPriority() =>
        GetQuestsTabType(
            pools.GetCollectablePoolTaskCount(PoolType.Daily) > 0,
            pools.GetCollectablePoolTaskCount(PoolType.Seasonal) > 0,
            quests.GetCollectableTaskCount() > 0)
        ?? GetQuestsTabType(
            indicators.GetIndicatorAmount(IndicatorContext.QuestsDaily) > 0,
            indicators.GetIndicatorAmount(IndicatorContext.QuestsSeasonal) > 0,
            indicators.GetIndicatorAmount(IndicatorContext.QuestsCareer) > 0)
        ?? GetQuestsTabType(IsOpen(QuestsTabType.Daily), IsOpen(QuestsTabType.Seasonal), IsOpen(QuestsTabType.Career))
        ?? QuestsTabType.Daily;

    static QuestsTabType? GetQuestsTabType(bool daily, bool seasonal, bool career) =>
        daily ? QuestsTabType.Daily : seasonal ? QuestsTabType.Seasonal : career ? QuestsTabType.Career : null;

    bool IsOpen(QuestsTabType tab) => resources.GetResourceAmount(ResourceIds.Trophies) >= quests.GetRequiredUnlockAmount(tab);
}
