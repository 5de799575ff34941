using System.Collections;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Notifications;

/// <summary>
/// Keeps notifications only while the game runs, as not every desktop could show them afterwards. The game is told when one is due; the player, who
/// is present, sees none.
/// </summary>
sealed class DesktopNotifications : INativeWrapper
{
    static readonly object aSecond = Wait.Seconds(1);

    readonly Dictionary<string, NotificationChannel> channels = [];
    readonly Dictionary<int, NotificationDetails> scheduled = [];

    public IReadOnlyCollection<NotificationDetails> Scheduled => scheduled.Values;

    /// <summary>Always empty, as no server can reach a desktop.</summary>
    public string DeviceToken => "";

    public void Initialize(NotificationsConfiguration configuration, INotificationsServiceCallbacks receiver, ICoroutineService coroutineService)
    {
        if (configuration.Type == NotificationsType.None)
            return;
        coroutineService.StartCoroutine(Ring(receiver));
        receiver.OnInitializationSuccessful();
    }

    IEnumerator Ring(INotificationsServiceCallbacks receiver)
    {
        while (true)
        {
            yield return aSecond;
            if (FindDue() is not { } due)
                continue;
            scheduled.Remove(due.NotificationId);
            receiver.OnNotificationReceived(new(due.Title, due.Content) { Data = due.Data });
        }
    }

    NotificationDetails? FindDue()
    {
        var now = Time.UtcNow;
        foreach (var details in scheduled.Values)
            if (details.FireTime.ToUniversalTime() <= now)
                return details;
        return null;
    }

    public void AddChannel(NotificationChannel channel)
    {
        string missing = channel switch { { Id: "" } => "Id", { Name: "" } => "Name", { Description: "" } => "Description", _ => "" };
        if (missing.Length == 0)
            channels[channel.Id] = channel;
        else
            CoreLogger.Error(NotificationsLogger.Notifications_Engine, $"Channel.{missing} is null or empty, Channel will not be added!");
    }

    public void RemoveChannel(string channelId) => channels.Remove(channelId);

    public void ScheduleLocalNotification(NotificationDetails details)
    {
        if (!channels.ContainsKey(details.ChannelId))
            CoreLogger.Warning(
                NotificationsLogger.Notifications_Engine,
                $"Channel with id: `{details.ChannelId}` does not exist. You will get the notification callbacks but the notification will not be shown!");
        scheduled[details.NotificationId] = details;
    }

    public void CancelScheduledLocalNotification(int notificationId) => scheduled.Remove(notificationId);
    public void CancelAllScheduledLocalNotifications() => scheduled.Clear();

    /// <summary>A no-op, as no notification is shown.</summary>
    public void ClearAllReceivedNotifications()
    {
    }
}
