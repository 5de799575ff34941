using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Engine;
using Quorvel.StatusIndicators;
using Quorvel.Ui;

namespace Quorvel.Quests;

/// <summary>Opens the quests on the page that needs the player most.</summary>
public sealed class QuestButtonPresenter : UiBehaviour
{
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly ITaskPoolDataProvider pools = null!;
    [Inject] readonly IQuestDataProvider quests = null!;
    [Inject] readonly IStatusIndicatorDataProvider indicators = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;

    [AuthoredAction] public void OpenQuestsScreen() => ui.Open(new QuestPopupData(GetQuestTabOnPriority()));

    /// <summary>Something to collect counts more than something new, and that more than what is open at all.</summary>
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
