using Quorvel.Core;
using Quorvel.Garrison;
using Quorvel.Localization;
using Quorvel.Productions;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.Notifications;

/// <summary>Tells the player that the garrison has stopped collecting because it is full.</summary>
sealed class GarrisonNotificationHandler(
    INotificationsServiceHandler notifications, IMessageHubService messageHub, IGarrisonDataProvider garrison, ITutorialDataProvider tutorials, IDateTimeProvider clock)
    : GameNotificationHandler(GarrisonNotificationId, LocaKeys.Features.Notifications.Garrison.Title, LocaKeys.Features.Notifications.Garrison.Content, notifications, messageHub)
{
    const int GarrisonNotificationId = 1;

    public override void Initialize() => MessageHub.Subscribe<ProductionMessages.ProductionUpdated>(OnProductionUpdated, this);

    public override void ScheduleNotifications()
    {
        if (!tutorials.IsTutorialRunning() && tutorials.IsTutorialFinished(TutorialKeys.GarrisonCollectTutorial))
            ScheduleEnd();
    }

    void OnProductionUpdated(ProductionMessages.ProductionUpdated message)
    {
        if (message.SourceId == GarrisonService.ProductionSourceId)
            ScheduleEnd();
    }

    void ScheduleEnd()
    {
        var end = garrison.GetProductionEnd();
        if (end > clock.UtcNow)
            Schedule(end);
    }
}
