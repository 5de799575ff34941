using Quorvel.Core;
using Quorvel.Localization;

namespace Quorvel.Notifications;

/// <summary>Reminds the player after eight hours of absence.</summary>
sealed class SessionNotificationHandler(INotificationsServiceHandler notifications, IMessageHubService messageHub, IDateTimeProvider clock)
    : GameNotificationHandler(SessionNotificationId, LocaKeys.Features.Notifications.Session.Title, LocaKeys.Features.Notifications.Session.Content, notifications, messageHub)
{
    const int SessionNotificationId = 2;
    static readonly TimeSpan sessionNotificationDelay = TimeSpan.FromHours(8);

    protected override bool LeadsToCastle => false;

    public override void Initialize() => MessageHub.Subscribe<ApplicationStateMessages.OnPauseMessage>(OnPause, this);

    void OnPause(ApplicationStateMessages.OnPauseMessage message)
    {
        if (message.PauseStatus)
            Schedule(clock.UtcNow + sessionNotificationDelay);
        else if (!IsDebugNotificationScheduled)
            Cancel();
    }
}
