using Quorvel.Core;
using Quorvel.Notifications;

namespace Quorvel.Debug;

[DebugCategory("Debug - Notifications")]
public sealed class DebugNotificationsOptions : DebugCustomOptions<DebugNotificationsOptions>
{
    const string Push = "Debug - Push Notifications";

    [DebugEntry("Delay (sec)", 0, Min = 1, Max = 120)] public int Delay { get; set; } = 15;

    [DebugEntry("Schedule Crafting Notification", 1)] public void ScheduleCraftingNotifications() => Schedule<CraftingNotificationHandler>();
    [DebugEntry("Schedule Session Notification", 1)] public void ScheduleSessionNotifications() => Schedule<SessionNotificationHandler>();
    [DebugEntry("Schedule Garrison Notification", 1)] public void ScheduleGarrisonNotifications() => Schedule<GarrisonNotificationHandler>();

    [DebugEntry("Slack username", 1, Category = Push, NeedsServer = true)] public string SlackRecipient { get; set; } = "";

    [DebugEntry("Schedule push notification", 2, Category = Push, NeedsServer = true)]
    public void ScheduleRemoteNotifications() => TellServer("remote-notification", ("delay", Delay), ("slackRecipient", SlackRecipient));

    void Schedule<T>() where T : GameNotificationHandler =>
        Get<T>().ScheduleDebugNotification(Get<IDateTimeProvider>().UtcNow.AddSeconds(Delay));
}
