using System.Globalization;
using Quorvel.Core;

namespace Quorvel.Notifications;

/// <param name="FireTime">In the time zone of the device.</param>
public sealed record NotificationDetails(int NotificationId, string Title, string Content, DateTime FireTime);

/// <summary>The device's own notifications.</summary>
public interface INotificationsService
{
    IReadOnlyCollection<NotificationDetails> Scheduled { get; }
    void ScheduleLocalNotification(NotificationDetails details);
    void CancelLocalNotification(int notificationId);
    void CancelAllScheduledNotifications();
}

/// <summary>Not every desktop has somebody who could ring later, so here it is only written down what would be told, and when.</summary>
sealed class LoggedNotificationsService : INotificationsService
{
    readonly Dictionary<int, NotificationDetails> scheduled = [];

    public IReadOnlyCollection<NotificationDetails> Scheduled => scheduled.Values;

    public void ScheduleLocalNotification(NotificationDetails details)
    {
        scheduled[details.NotificationId] = details;
        Log(string.Create(
            CultureInfo.InvariantCulture, $"Scheduled local notification (ID {details.NotificationId}) at {details.FireTime} with title {details.Title}"));
    }

    public void CancelLocalNotification(int notificationId)
    {
        if (scheduled.Remove(notificationId))
            Log(string.Create(CultureInfo.InvariantCulture, $"Canceled local notification (ID {notificationId})"));
    }

    public void CancelAllScheduledNotifications() => scheduled.Clear();

    static void Log(string line) => CoreLogger.Log(LoggerNotification.Notifications_Local_Notifications, line);
}
