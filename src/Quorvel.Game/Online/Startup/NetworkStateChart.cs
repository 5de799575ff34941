using Quorvel.Core;
using Quorvel.GameStates;
using Quorvel.Localization;
using Quorvel.StateCharts;

namespace Quorvel.Online;

public enum NetworkStatus
{
    Undefined = 0,
    WaitingForNetworkConnection = 1,
    WaitingForAuthentication = 2,
    Authenticated = 3,
    WaitingForStartup = 4,
    WaitingForWebSocketConnection = 5,
    ConnectedToWebSocket = 6,
}

/// <summary>Events of the connection to the server.</summary>
public static class NetworkStateEvents
{
    public static readonly IStateChartEvent
        TryToAuthenticateEvent = StateChartFactory.CreateEvent("TryToAuthenticate"),
        CancelAuthenticateEvent = StateChartFactory.CreateEvent("CancelAuthenticate"),
        StartupRequestSuccessEvent = Create(nameof(StartupRequestSuccessEvent)),
        StartupRequestFailedEvent = Create(nameof(StartupRequestFailedEvent)),
        GameDesignRequestSuccessEvent = Create(nameof(GameDesignRequestSuccessEvent)),
        GameDesignRequestFailedEvent = Create(nameof(GameDesignRequestFailedEvent)),
        TrackingAuthorizationDeterminedEvent = Create(nameof(TrackingAuthorizationDeterminedEvent)),
        LocaRequestSuccessEvent = Create(nameof(LocaRequestSuccessEvent)),
        LocaRequestFailedEvent = Create(nameof(LocaRequestFailedEvent)),
        AuthenticationFailedEvent = Create(nameof(AuthenticationFailedEvent)),
        AccountBannedEvent = Create(nameof(AccountBannedEvent)),
        AccountSoftDeletedEvent = Create(nameof(AccountSoftDeletedEvent)),
        SocialLoginFailedEvent = Create(nameof(SocialLoginFailedEvent)),
        TrySocialLoginEvent = Create(nameof(TrySocialLoginEvent)),
        SocialLoginFailedWithSavedTokenEvent = Create(nameof(SocialLoginFailedWithSavedTokenEvent)),
        SocialLoginFailedTokenExpiredEvent = Create(nameof(SocialLoginFailedTokenExpiredEvent)),
        RegistrationFailedEvent = Create(nameof(RegistrationFailedEvent)),
        ChooseLocalAccountEvent = Create(nameof(ChooseLocalAccountEvent)),
        ChooseRemoteAccountEvent = Create(nameof(ChooseRemoteAccountEvent)),
        StompConnectedEvent = Create(nameof(StompConnectedEvent)),
        StompDisconnectedEvent = Create(nameof(StompDisconnectedEvent)),
        NetworkUnreachableEvent = Create(nameof(NetworkUnreachableEvent));

    static IStateChartEvent Create(string name) => StateChartFactory.CreateEvent(name, nameof(NetworkStateEvents));
}

/// <summary>A frame for the states of an online session, such as those below. Without any states, it ends at once.</summary>
public sealed class NetworkStateChart(IMessageHubService messageHub)
{
    static readonly IStateChartEvent exitEvent = StateChartFactory.CreateEvent();

    IStateChart chart = null!;

    public NetworkStatus CurrentNetworkStatus { get; set; }

    public void StartStateMachine()
    {
        messageHub.Subscribe<ApplicationMessages.OnReload>(OnApplicationReload, this);
        chart = StateChartFactory.Create(editor => editor.Initial().Transition().Target(editor.Final()));
        chart.Start();
    }

    public void TriggerEvent(IStateChartEvent stateEvent) => chart.Trigger(stateEvent);

    void OnApplicationReload(ApplicationMessages.OnReload message)
    {
        messageHub.UnsubscribeAll(this);
        TriggerEvent(exitEvent);
    }
}

public sealed class InitSessionState : AStateChartState;

public sealed class NetworkUnreachableState(NetworkStateChart networkStateChart) : AStateChartState
{
    protected override void OnEntry() =>
        messageHubService.ShowNoConnection(() => networkStateChart.TriggerEvent(NetworkStateEvents.TryToAuthenticateEvent));
}

public sealed class DataUpdateFailedState(NetworkStateChart networkStateChart) : AStateChartState
{
    protected override void OnEntry() => messageHubService.Publish(new AlertMessages.ShowAlertMessage(
        Loca.GetText(LocaKeys.Base.Alerts.ClientOutOfDateTitle), Loca.GetText(LocaKeys.Base.Alerts.ReloadScheduled),
        Loca.GetText(LocaKeys.Base.Generic.Reload), () => networkStateChart.TriggerEvent(NetworkStateEvents.TryToAuthenticateEvent),
        ShowSupportButton: false, ShowDeleteAccountButton: false, TraceId: null));
}

public sealed class RegistrationFailedState : AStateChartState
{
    protected override void OnEntry()
    {
        CoreLogger.Error(LoggerShared.GameShared_LoginFlow, "Registration failed");
        messageHubService.Publish(
            new ShowLoginOptionsPopupMessage(Loca.GetText(LocaKeys.Base.Alerts.RegistrationFailedText)) { ShowRecovery = true, ShowSupport = true });
    }
}

public static class SessionEffectLogger
{
    /// <summary>An effect that logs a transition.</summary>
    public static StateChartEffectDelegate Log(string message) => () => CoreLogger.Log(LoggerShared.GameShared_LoginFlow, message);
}
