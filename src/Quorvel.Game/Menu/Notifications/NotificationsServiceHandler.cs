using System.Text.RegularExpressions;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Notifications;

public enum LoggerNotification
{
    Notifications_Initialization = 0,
    Notifications_Local_Notifications = 1,
    Notifications_Push_Notifications = 2,
}

/// <summary>A reason to call the player back into the game.</summary>
public interface INotificationHandler
{
    /// <summary>Called at each start, after all earlier notifications have been cancelled.</summary>
    void ScheduleNotifications();

    /// <summary>The player opened the game by a notification, not necessarily this one.</summary>
    void HandleClickedNotification(ReceivedNotification receivedNotification);

    /// <summary>From then on, this handler schedules nothing by itself.</summary>
    void ScheduleDebugNotification(DateTime date);
}

/// <summary>Schedules notifications for the time when the game is closed. All times are on the game's clock.</summary>
public interface INotificationsServiceHandler
{
    void Initialize(bool pushNotificationsEnabled);

    /// <returns>The id for cancelling it; -1 if no id is free.</returns>
    int ScheduleNotification(DateTime dateTime, string title, string text);

    /// <summary>Replaces what was scheduled under the same id.</summary>
    void ScheduleNotification(DateTime dateTime, string title, string text, int notificationId);
    void CancelNotification(int notificationId);

    /// <summary>Excludes the id from those assigned automatically.</summary>
    void ReserveNotificationId(int notificationId);
}

sealed class NotificationsServiceHandler : INotificationsServiceHandler, INotificationsServiceCallbacks, IDisposable
{
    const int Ids = 1000;
    const string UUIDKey = "NotificationsUUIDPlayerPrefsKey";
    const string GeneralChannelId = "general";
    const string GeneralChannelName = "General";
    const string GeneralChannelDescription = "This is the general channel for notifications";
    const string SmallIconName = "small_notification_icon";

    static readonly DateTime UnusedNotificationDate = DateTime.MinValue, ReservedNotificationDate = DateTime.MaxValue;

    readonly INotificationsService notificationsService;
    readonly IDateTimeProvider clock;
    readonly IMessageHubService messageHub;
    readonly ICoroutineService coroutineService;
    readonly Lazy<IReadOnlyList<INotificationHandler>> notificationHandlers;

    /// <summary>When each id is due, on the game's clock: on the device's, an id could seem free hours too early.</summary>
    readonly DateTime[] notificationFireDate = new DateTime[Ids];

    public NotificationsServiceHandler(
        INotificationsService notifications, IDateTimeProvider clock, IMessageHubService messageHub, ICoroutineService coroutineService,
        Lazy<IReadOnlyList<INotificationHandler>> handlers)
    {
        (notificationsService, this.clock, this.messageHub, this.coroutineService, notificationHandlers) = (notifications, clock, messageHub, coroutineService, handlers);
        messageHub.Subscribe<ApplicationMessages.OnReload>(_ => OnReload(), this);
    }

    /// <summary>A persistent id of this installation, by which a server could recognise it.</summary>
    public static string LoadOrCreateUUID() => UUIDGenerator.LoadOrCreateUUID(UUIDKey);

    /// <summary>If set before initialization, the game schedules no notifications.</summary>
    public bool DisableNotifications { get; set; }

    public void Initialize(bool pushNotificationsEnabled)
    {
        if (DisableNotifications)
            return;
        var type = pushNotificationsEnabled ? NotificationsType.LocalAndRemote : NotificationsType.LocalOnly;
        notificationsService.Initialize(
            new(NotificationsEnvironment.Production, type, ShouldRegisterPushGateway: false), this, coroutineService, notificationsNetwork: null);
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    void OnReload()
    {
        if (notificationsService.IsInitialized)
            notificationsService.CancelAllScheduledNotifications();
    }

    public void OnInitializationSuccessful()
    {
        CoreLogger.Log(LoggerNotification.Notifications_Initialization, "Notifications initialized");
        notificationsService.AddChannel(new(GeneralChannelId, GeneralChannelName, GeneralChannelDescription, NotificationsChannelImportance.High));
        notificationsService.CancelAllScheduledNotifications();
        foreach (var handler in notificationHandlers.Value)
        {
            try
            {
                handler.ScheduleNotifications();
            }
            catch (Exception exception)
            {
                // The start waits for this: one missing reminder is better than no game.
                CoreLogger.Exception(LoggerNotification.Notifications_Initialization, exception);
            }
        }
    }

    public int ScheduleNotification(DateTime dateTime, string title, string text)
    {
        int id = Array.FindIndex(notificationFireDate, date => date < clock.UtcNow);
        if (id >= 0)
            ScheduleNotification(dateTime, title, text, id);
        return id;
    }

    public void ScheduleNotification(DateTime dateTime, string title, string text, int notificationId)
    {
        // The device uses its own clock and time zone.
        var fireTime = (dateTime + clock.ClientServerDelta).ToLocalTime();
        if (!notificationsService.IsInitialized)
        {
            CoreLogger.Warning(
                LoggerNotification.Notifications_Local_Notifications,
                $"NotificationsService is not initialized. Would schedule local notification at {fireTime:s} with title {title}");
            return;
        }
        notificationsService.ScheduleLocalNotification(
            new NotificationDetails.Builder(notificationId, Unescape(title), text, fireTime, GeneralChannelId).SetSmallIcon(SmallIconName).Build());
        SetFireDate(notificationId, dateTime);
        Log($"Scheduled local notification (ID {notificationId}) at {fireTime:s} with title {title}");
    }

    /// <summary>A translation with an invalid escape is shown as it is, rather than not at all.</summary>
    static string Unescape(string title)
    {
        try { return Regex.Unescape(title); }
        catch (ArgumentException) { return title; }
    }

    public void CancelNotification(int notificationId)
    {
        if (!notificationsService.IsInitialized)
            return;
        notificationsService.CancelLocalNotification(notificationId);
        SetFireDate(notificationId, UnusedNotificationDate);
        Log($"Canceled local notification (ID {notificationId})");
    }

    public void ReserveNotificationId(int notificationId) => notificationFireDate[notificationId] = ReservedNotificationDate;

    void SetFireDate(int notificationId, DateTime date)
    {
        if (notificationId is >= 0 and < Ids && notificationFireDate[notificationId] != ReservedNotificationDate)
            notificationFireDate[notificationId] = date;
    }

    public void OnOpenedFromNotification(ReceivedNotification receivedNotification)
    {
        CoreLogger.Log(LoggerNotification.Notifications_Push_Notifications, $"OnOpenedFromNotification: receivedNotification: {receivedNotification}");
        foreach (var handler in notificationHandlers.Value)
            handler.HandleClickedNotification(receivedNotification);
    }

    public void OnNotificationReceived(ReceivedNotification receivedNotification) =>
        CoreLogger.Log(LoggerNotification.Notifications_Push_Notifications, $"OnNotificationReceived: receivedNotification: {receivedNotification}");

    public void OnInitializationFailed(NotificationsError error) =>
        CoreLogger.Warning(LoggerNotification.Notifications_Initialization, $"Notifications initialization is failed with message: {error.Message}");

    public void OnGatewayRegistrationSuccessful() =>
        CoreLogger.Log(LoggerNotification.Notifications_Initialization, nameof(OnGatewayRegistrationSuccessful));

    public void OnGatewayRegistrationFailed(NotificationsError error) =>
        CoreLogger.Log(LoggerNotification.Notifications_Initialization, $"OnGatewayRegistrationFailed errorCode: {error.ErrorCode} message: {error.Message}");

    static void Log(string line) => CoreLogger.Log(LoggerNotification.Notifications_Local_Notifications, line);
}

public sealed class NotificationHandlerInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<DesktopNotifications>().ToSelfAndInterfaces();
        b.Bind<INotificationsService>().To<NotificationsService>();
        b.Bind<NotificationsServiceHandler>().ToInterfaces();
        b.Bind<GarrisonNotificationHandler>().ToSelfAndInterfaces();
        b.Bind<SessionNotificationHandler>().ToSelfAndInterfaces();
        b.Bind<CraftingNotificationHandler>().ToSelfAndInterfaces();
    }
}
