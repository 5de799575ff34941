using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.StatusIndicators;
using Quorvel.Ui;

namespace Quorvel.Quests;

/// <summary>Shows the number of collectable rewards or, if there are none, of new tasks.</summary>
public sealed class QuestStatusIndicatorView : Component
{
    [Authored] NotificationBubbleView notificationBubbleView = null!;
    [Authored] List<IndicatorContext> indicatorContexts = [];

    [Inject] readonly IQuestDataProvider quests = null!;
    [Inject] readonly ITaskPoolDataProvider pools = null!;
    [Inject] readonly IStatusIndicatorDataProvider indicators = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnEnabled()
    {
        RefreshOn<StatusIndicatorMessages.StatusIndicatorChanged>();
        RefreshOn<LadderMessages.SeasonPassPurchasedMessage>();
        RefreshOn<QuestMessages.NewQuestProgress>();
        RefreshOn<QuestMessages.CareerQuestsUpdated>();
        RefreshOn<TaskPoolMessages.PoolTasksUpdated>();
        RefreshOn<TaskPoolMessages.PoolTaskCollected>();
        Refresh();
    }

    void RefreshOn<T>() where T : class, IMessage => messageHub.Subscribe<T>(_ => Refresh(), this);
    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    void Refresh()
    {
        var collectable = indicatorContexts.Sum(CountCollectable);
        var shown = collectable > 0 ? collectable : indicatorContexts.Sum(context => indicators.GetIndicatorAmount(context));
        notificationBubbleView.Owner.SetActive(shown > 0);
        notificationBubbleView.SetColor(
            collectable > 0 ? NotificationBubbleView.NotificationPriority.Important : NotificationBubbleView.NotificationPriority.Default);
        if (shown > 1)
            notificationBubbleView.SetNumber(shown);
        else
            notificationBubbleView.ShowMark();
    }

    int CountCollectable(IndicatorContext context) => context switch
    {
        IndicatorContext.QuestsDaily => pools.GetCollectablePoolTaskCount(PoolType.Daily),
        IndicatorContext.QuestsSeasonal => pools.GetCollectablePoolTaskCount(PoolType.Seasonal),
        IndicatorContext.QuestsCareer => quests.GetCollectableTaskCount(),
        _ => 0,
    };
}
