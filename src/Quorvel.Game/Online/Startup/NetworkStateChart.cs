using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Localization;
using Quorvel.Performance;
using Quorvel.Records;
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

/// <summary>What can happen between the game and its server.</summary>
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

/// <summary>The frame for a life with a server. Whoever builds one puts the states below into it; alone it is over at once.</summary>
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

/// <summary>Asks for the texts of the player's language. The game goes on without them: it brings its own.</summary>
public sealed class RequestLocaState : AStateChartState
{
    const string Operation = "request-loca-state";

    readonly NetworkStateChart networkStateChart;
    readonly ILocalizationService localization;
    readonly ICacheDataProvider cache;
    readonly NakamaGateway gateway;

    public RequestLocaState(NetworkStateChart networkStateChart, ILocalizationService localization, ICacheDataProvider cache, NakamaGateway gateway)
    {
        (this.networkStateChart, this.localization, this.cache, this.gateway) = (networkStateChart, localization, cache, gateway);
        gateway.RegisterRpc(typeof(LocaRequest), "loca_request");
    }

    protected override void OnEntry()
    {
        PerformanceTracker.TrackOperation(Operation);
        networkStateChart.CurrentNetworkStatus = NetworkStatus.WaitingForStartup;
        Request().Forget();
    }

    async Task Request()
    {
        var request = new LocaRequest { Locale = localization.CurrentLanguage.ToString(), Checksum = cache.GetCacheDataChecksum<LocaResponse>() };
        bool isAnswered;
        try
        {
            isAnswered = await gateway.SendDataRequest<LocaResponse>(request) is not null;
        }
        catch (Exception exception)
        {
            CoreLogger.Log(LoggerShared.GameShared_LoginFlow, $"LocaResponse error: {exception.Message}");
            isAnswered = false;
        }

        PerformanceTracker.FinishOperation(Operation);
        if (isAnswered)
            CoreLogger.Log(LoggerShared.GameShared_LoginFlow, "Successfully received LocaResponse");
        else
            CoreLogger.Error(LoggerShared.GameShared_LoginFlow, "LocaResponse failed");
        networkStateChart.TriggerEvent(isAnswered ? NetworkStateEvents.LocaRequestSuccessEvent : NetworkStateEvents.LocaRequestFailedEvent);
    }
}

/// <summary>Waits for the answer that the start has asked for; whoever has it calls one of the two.</summary>
public sealed class RequestStartupState(NetworkStateChart networkStateChart, IPlayersDataProvider players) : AStateChartState
{
    internal void OnSuccess()
    {
        CoreLogger.Log(LoggerShared.GameShared_LoginFlow, "Successfully received StartupResponse");
        GoOn(NetworkStateEvents.StartupRequestSuccessEvent);
    }

    internal void OnError(string message)
    {
        CoreLogger.Error(LoggerShared.GameShared_LoginFlow, $"StartupResponse failed {message}");
        GoOn(NetworkStateEvents.StartupRequestFailedEvent);
    }

    void GoOn(IStateChartEvent stateEvent)
    {
        if (players.GetOwnPlayer().IsInvalid)
            messageHubService.Publish(new AlertMessages.ShowAccountResetAlertMessage());
        else
            networkStateChart.TriggerEvent(stateEvent);
    }
}

public static class SessionEffectLogger
{
    /// <summary>An effect for a transition that should be seen in the log.</summary>
    public static Action Log(string message) => () => CoreLogger.Log(LoggerShared.GameShared_LoginFlow, message);
}
