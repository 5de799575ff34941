using Quorvel.Application;
using Quorvel.Core;

namespace Quorvel.Notifications;

/// <summary>A device that supports everything, and delivers a fixed notification as soon as any is scheduled. For testing the game's reaction.</summary>
sealed class NativeWrapperMock : INativeWrapper
{
    static readonly LocalLogger log = new(NotificationsLogger.Notifications_Engine);

    INotificationsServiceCallbacks? receiver;

    public string DeviceToken => receiver is null ? "" : "MockDeviceToken";

    public void Initialize(NotificationsConfiguration configuration, INotificationsServiceCallbacks receiver, ICoroutineService coroutineService)
    {
        log.Log($"NativeWrapperMock::Initialize with config: {configuration}");
        this.receiver = receiver;
        receiver.OnInitializationSuccessful();
    }

    public void AddChannel(NotificationChannel channel) => log.Log($"NativeWrapperMock::Channel Added: {channel}");
    public void RemoveChannel(string channelId) => log.Log($"NativeWrapperMock::Channel with id '{channelId}' removed");
    public void ClearAllReceivedNotifications() => log.Log("NativeWrapperMock::Clearing all Received notifications.");

    public void ScheduleLocalNotification(NotificationDetails details)
    {
        log.Log($"NativeWrapperMock::Local Notification scheduled: {details}");
        receiver?.OnNotificationReceived(new("MockTitle", "MockContent"));
    }

    public void CancelScheduledLocalNotification(int notificationId) => log.Log($"NativeWrapperMock::Notification with id '{notificationId}' was canceled.");
    public void CancelAllScheduledLocalNotifications() => log.Log("NativeWrapperMock::All Local notifications were canceled.");
}
