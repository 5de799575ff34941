using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Localization;

namespace Quorvel.Notifications;

/// <summary>A notification with a fixed id and text.</summary>
abstract class GameNotificationHandler : INotificationHandler, IInitializable, IDisposable
{
    readonly int id;
    readonly string titleKey, contentKey;
    readonly INotificationsServiceHandler notifications;

    protected GameNotificationHandler(
        int id, string titleKey, string contentKey, INotificationsServiceHandler notifications, IMessageHubService messageHub)
    {
        (this.id, this.titleKey, this.contentKey, this.notifications, MessageHub) = (id, titleKey, contentKey, notifications, messageHub);
        notifications.ReserveNotificationId(id);
    }

    /// <summary>Whether a debug notification is scheduled, which this handler must not reschedule.</summary>
    protected bool IsDebugNotificationScheduled { get; private set; }

    protected IMessageHubService MessageHub { get; }

    /// <summary>Whether touching the notification leads to the castle, and not just into the game.</summary>
    protected virtual bool LeadsToCastle => true;

    public abstract void Initialize();
    public void Dispose() => MessageHub.UnsubscribeAll(this);

    public virtual void ScheduleNotifications() { }

    public void ScheduleDebugNotification(DateTime date)
    {
        IsDebugNotificationScheduled = true;
        notifications.ScheduleNotification(date, Loca.GetText(titleKey), Loca.GetText(contentKey), id);
    }

    public void HandleClickedNotification(ReceivedNotification receivedNotification)
    {
        if (LeadsToCastle && receivedNotification.Title == Loca.GetText(titleKey))
            MessageHub.Publish(new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToCastleTabStateEvent));
    }

    protected void Schedule(DateTime date)
    {
        if (!IsDebugNotificationScheduled)
            notifications.ScheduleNotification(date, Loca.GetText(titleKey), Loca.GetText(contentKey), id);
    }

    protected void Cancel() => notifications.CancelNotification(id);
}
