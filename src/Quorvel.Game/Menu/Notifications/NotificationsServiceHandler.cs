using Quorvel.Engine;
using Quorvel.Core;

namespace Quorvel.Notifications;

public enum LoggerNotification
{
    Notifications_Initialization = 0,
    Notifications_Local_Notifications = 1,
}

/// <summary>One reason to call the player back into the kitchen.</summary>
public interface INotificationHandler
{
    /// <summary>At each start: what an earlier one had planned has been cancelled.</summary>
    void ScheduleNotifications();

    /// <summary>The player has come by a notification, perhaps by this one.</summary>
    void HandleClickedNotification(string title);

    /// <summary>From then on this one plans nothing by itself.</summary>
    void ScheduleDebugNotification(DateTime date);
}

/// <summary>Plans what the device tells the player while the game is closed.</summary>
public interface INotificationsServiceHandler
{
    void Initialize();

    /// <summary>In place of what was planned under the same id.</summary>
    /// <param name="dateTime">On the game's clock.</param>
    void ScheduleNotification(DateTime dateTime, string title, string text, int notificationId);
    void CancelNotification(int notificationId);

    /// <summary>The game was opened by touching it.</summary>
    void OnOpenedFromNotification(string title);
}

sealed class NotificationsServiceHandler(
    INotificationsService notifications, IDateTimeProvider clock, IMessageHubService messageHub, Lazy<IReadOnlyList<INotificationHandler>> handlers)
    : INotificationsServiceHandler, IDisposable
{
    bool isInitialized;

    public void Initialize()
    {
        isInitialized = true;
        messageHub.Subscribe<ApplicationMessages.OnReload>(_ => notifications.CancelAllScheduledNotifications(), this);
        notifications.CancelAllScheduledNotifications();
        CoreLogger.Log(LoggerNotification.Notifications_Initialization, "Notifications initialized");
        foreach (var handler in handlers.Value)
        {
            try
            {
                handler.ScheduleNotifications();
            }
            catch (Exception exception)
            {
                // The start waits for this: a reminder less is better than no game.
                CoreLogger.Exception(LoggerNotification.Notifications_Initialization, exception);
            }
        }
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    public void ScheduleNotification(DateTime dateTime, string title, string text, int notificationId)
    {
        // The device rings by its own clock, and in its own zone.
        var fireTime = (dateTime + clock.ClientServerDelta).ToLocalTime();
        if (isInitialized)
            notifications.ScheduleLocalNotification(new(notificationId, title, text, fireTime));
        else
            CoreLogger.Log(
                LoggerNotification.Notifications_Local_Notifications,
                $"NotificationsService is not initialized. Would schedule local notification at {fireTime} with title {title}");
    }

    public void CancelNotification(int notificationId)
    {
        if (isInitialized)
            notifications.CancelLocalNotification(notificationId);
    }

    public void OnOpenedFromNotification(string title)
    {
        foreach (var handler in handlers.Value)
            handler.HandleClickedNotification(title);
    }
}

public sealed class NotificationHandlerInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<LoggedNotificationsService>().ToInterfaces();
        b.Bind<NotificationsServiceHandler>().ToInterfaces();
        b.Bind<GarrisonNotificationHandler>().ToSelfAndInterfaces();
        b.Bind<SessionNotificationHandler>().ToSelfAndInterfaces();
        b.Bind<CraftingNotificationHandler>().ToSelfAndInterfaces();
    }
}
