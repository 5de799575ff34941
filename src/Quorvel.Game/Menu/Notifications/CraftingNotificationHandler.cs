using Quorvel.Core;
using Quorvel.Crafting;
using Quorvel.Localization;
using Quorvel.Tutorials;

namespace Quorvel.Notifications;

/// <summary>Tells the player that the pot has been empty for twelve hours.</summary>
sealed class CraftingNotificationHandler(
    INotificationsServiceHandler notifications, IMessageHubService messageHub, ICraftingDataProvider crafting, ITutorialDataProvider tutorials, IDateTimeProvider clock)
    : GameNotificationHandler(CraftingNotificationId, LocaKeys.Features.Notifications.Crafting.Title, LocaKeys.Features.Notifications.Crafting.Content, notifications, messageHub)
{
    const int CraftingNotificationId = 3;
    static readonly TimeSpan notificationDelay = TimeSpan.FromHours(12);

    public override void Initialize()
    {
        MessageHub.Subscribe<CraftingMessages.CraftingStateChangedMessage>(_ => Reschedule(), this);
        MessageHub.Subscribe<ApplicationStateMessages.OnPauseMessage>(OnPause, this);
    }

    public override void ScheduleNotifications()
    {
        if (crafting.IsCraftingInProgress && !tutorials.IsTutorialRunning())
            Schedule(clock.UtcNow + crafting.GetRemainingCraftingTime().Remaining + notificationDelay);
    }

    void Reschedule()
    {
        Cancel();
        ScheduleNotifications();
    }

    void OnPause(ApplicationStateMessages.OnPauseMessage message)
    {
        if (message.PauseStatus && !crafting.IsCraftingInProgress)
            Schedule(clock.UtcNow + notificationDelay);
    }
}
