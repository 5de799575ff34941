using Quorvel.Application;
using Quorvel.Core;

namespace Quorvel.Notifications;

public enum NotificationsLogger
{
    Notifications_Engine = 0,
    Notifications_Native = 1,
}

/// <summary>The device's notifications.</summary>
public interface INotificationsService
{
    /// <summary>Whether the device is ready. Nothing else should be called before.</summary>
    bool IsInitialized { get; }

    /// <summary>The token by which a server reaches the device; empty if none can.</summary>
    string DeviceToken { get; }

    /// <param name="notificationsNetwork">Only needed for push notifications.</param>
    void Initialize(
        NotificationsConfiguration configuration, INotificationsServiceCallbacks notificationsServiceCallbacks, ICoroutineService coroutineService,
        INotificationsNetwork? notificationsNetwork);

    void ScheduleLocalNotification(NotificationDetails details);
    void CancelLocalNotification(int notificationId);
    void CancelAllScheduledNotifications();

    /// <summary>Removes delivered notifications from the player's view.</summary>
    void ClearAllReceivedNotifications();
    void AddChannel(NotificationChannel channel);
    void RemoveChannel(string channelId);
}

/// <summary>Informs the game about its notifications.</summary>
public interface INotificationsServiceCallbacks
{
    void OnInitializationSuccessful();
    void OnInitializationFailed(NotificationsError error);
    void OnGatewayRegistrationSuccessful();
    void OnGatewayRegistrationFailed(NotificationsError error);

    /// <summary>The player opened the game by touching a notification.</summary>
    void OnOpenedFromNotification(ReceivedNotification receivedNotification);

    /// <summary>A notification was delivered while the game is running.</summary>
    void OnNotificationReceived(ReceivedNotification receivedNotification);
}

/// <summary>The platform-specific part of the notifications.</summary>
public interface INativeWrapper
{
    string DeviceToken { get; }
    void Initialize(NotificationsConfiguration configuration, INotificationsServiceCallbacks receiver, ICoroutineService coroutineService);
    void AddChannel(NotificationChannel channel);
    void RemoveChannel(string channelId);
    void ClearAllReceivedNotifications();
    void ScheduleLocalNotification(NotificationDetails details);
    void CancelScheduledLocalNotification(int notificationId);
    void CancelAllScheduledLocalNotifications();
}

/// <summary>Connects the game with the device, and registers the device with a push gateway if configured.</summary>
public sealed class NotificationsService(INativeWrapper device) : INotificationsService, INotificationsServiceCallbacks
{
    static readonly LocalLogger log = new(NotificationsLogger.Notifications_Engine);

    NotificationsConfiguration configuration;
    INotificationsServiceCallbacks game = null!;
    INotificationsNetwork? network;

    public bool IsInitialized { get; private set; }
    public string DeviceToken => device.DeviceToken;

    public void Initialize(
        NotificationsConfiguration configuration, INotificationsServiceCallbacks notificationsServiceCallbacks, ICoroutineService coroutineService,
        INotificationsNetwork? notificationsNetwork)
    {
        log.Log($"NotificationsService::Initialize with Configuration: {configuration.Environment}, {configuration.Type}, {configuration.ShouldRegisterPushGateway}");
        if (IsInitialized)
        {
            log.Info("NotificationsService::Initialize - Notifications is already initialized, are you calling Initialize twice?");
            game.OnInitializationSuccessful();
            return;
        }
        log.Log("NotificationsService::SetGamesCallbacks");
        (this.configuration, game, network) = (configuration, notificationsServiceCallbacks, notificationsNetwork);
        device.Initialize(configuration, this, coroutineService);
    }

    public void ScheduleLocalNotification(NotificationDetails details)
    {
        log.Log($"NotificationsService::ScheduleLocalNotification NotificationDetails: {details}");
        device.ScheduleLocalNotification(details);
    }

    public void CancelLocalNotification(int notificationId)
    {
        log.Log($"NotificationsService::CancelLocalNotification notificationId: {notificationId}");
        device.CancelScheduledLocalNotification(notificationId);
    }

    public void CancelAllScheduledNotifications() => device.CancelAllScheduledLocalNotifications();
    public void ClearAllReceivedNotifications() => device.ClearAllReceivedNotifications();

    public void AddChannel(NotificationChannel channel)
    {
        log.Log($"NotificationsService::AddChannel NotificationChannel: {channel}");
        device.AddChannel(channel);
    }

    public void RemoveChannel(string channelId)
    {
        log.Log($"NotificationsService::RemoveChannel channelId: {channelId}");
        device.RemoveChannel(channelId);
    }

    public void OnInitializationSuccessful()
    {
        IsInitialized = true;
        game.OnInitializationSuccessful();
        if (configuration is { ShouldRegisterPushGateway: true, Type: NotificationsType.LocalAndRemote })
            RegisterOnTheGateway();
    }

    void RegisterOnTheGateway()
    {
        log.Log("NotificationsService::RegisterOnTheGateway");
        if (network is not null)
        {
            network.Register(DeviceToken, configuration.Environment, (_, _) => OnGatewayRegistrationSuccessful(), OnRegistrationFailed);
            return;
        }
        var error = new NotificationsError(
            NotificationsErrorCode.GatewayRegistrationFailed,
            "INotificationsNetwork is null! Registration on the gateway will not happen! Please call Initialize() with the right parameters if you want to register.");
        log.Warning($"NotificationsService::RegisterOnTheGateway error: {error}");
        OnGatewayRegistrationFailed(error);
    }

    void OnRegistrationFailed(string message, HttpResponse response)
    {
        var error = new NotificationsError(
            NotificationsErrorCode.GatewayRegistrationFailed, $"Gateway registration error: [{response.StatusCode}]{message}\n{response.Body}]");
        log.Error($"NotificationsService::OnRegistrationFailed error: {error}");
        OnGatewayRegistrationFailed(error);
    }

    public void OnInitializationFailed(NotificationsError error) => game.OnInitializationFailed(error);
    public void OnGatewayRegistrationSuccessful() => game.OnGatewayRegistrationSuccessful();
    public void OnGatewayRegistrationFailed(NotificationsError error) => game.OnGatewayRegistrationFailed(error);
    public void OnOpenedFromNotification(ReceivedNotification receivedNotification) => game.OnOpenedFromNotification(receivedNotification);
    public void OnNotificationReceived(ReceivedNotification receivedNotification) => game.OnNotificationReceived(receivedNotification);
}
