using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Crafting;
using Quorvel.Engine;
using Quorvel.Garrison;
using Quorvel.GameStates;
using Quorvel.Localization;
using Quorvel.Productions;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.Notifications;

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

/// <summary>A notification with an id and a text of its own.</summary>
abstract class GameNotificationHandler(
    int id, string titleKey, string contentKey, INotificationsServiceHandler notifications, IMessageHubService messageHub)
    : INotificationHandler, IInitializable, IDisposable
{
    /// <summary>Somebody tries out how it looks: it stays as he wanted it.</summary>
    protected bool IsDebugNotificationScheduled { get; private set; }

    protected IMessageHubService MessageHub { get; } = messageHub;

    /// <summary>Where a touch on it leads; none: just into the game.</summary>
    protected virtual bool LeadsToCastle => true;

    public abstract void Initialize();
    public void Dispose() => MessageHub.UnsubscribeAll(this);

    public virtual void ScheduleNotifications() { }

    public void ScheduleDebugNotification(DateTime date)
    {
        IsDebugNotificationScheduled = true;
        notifications.ScheduleNotification(date, Loca.GetText(titleKey), Loca.GetText(contentKey), id);
    }

    public void HandleClickedNotification(string title)
    {
        if (LeadsToCastle && title == Loca.GetText(titleKey))
            MessageHub.Publish(new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToCastleTabStateEvent));
    }

    protected void Schedule(DateTime date)
    {
        if (!IsDebugNotificationScheduled)
            notifications.ScheduleNotification(date, Loca.GetText(titleKey), Loca.GetText(contentKey), id);
    }

    protected void Cancel() => notifications.CancelNotification(id);
}

/// <summary>The garrison cannot carry any more.</summary>
sealed class GarrisonNotificationHandler(
    INotificationsServiceHandler notifications, IMessageHubService messageHub, IGarrisonDataProvider garrison, ITutorialDataProvider tutorials, IDateTimeProvider clock)
    : GameNotificationHandler(GarrisonNotificationId, LocaKeys.Features.Notifications.Garrison.Title, LocaKeys.Features.Notifications.Garrison.Content, notifications, messageHub)
{
    const int GarrisonNotificationId = 1;

    public override void Initialize() => MessageHub.Subscribe<ProductionMessages.ProductionUpdated>(OnProductionUpdated, this);

    public override void ScheduleNotifications()
    {
        if (!tutorials.IsTutorialRunning() && tutorials.IsTutorialFinished(TutorialKeys.GarrisonCollectTutorial))
            ScheduleEnd();
    }

    void OnProductionUpdated(ProductionMessages.ProductionUpdated message)
    {
        if (message.SourceId == GarrisonService.ProductionSourceId)
            ScheduleEnd();
    }

    void ScheduleEnd()
    {
        var end = garrison.GetProductionEnd();
        if (end > clock.UtcNow)
            Schedule(end);
    }
}

/// <summary>The player has been away for a while.</summary>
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

/// <summary>The pot has been empty for half a day.</summary>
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
