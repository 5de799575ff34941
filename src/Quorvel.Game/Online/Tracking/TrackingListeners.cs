using Quorvel.Battle;
using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Ui;

namespace Quorvel.Online;

// Listeners that collect the data of tracking events.

sealed class ReadyToPlayTrackingListener(IReadyToPlayTrackingService readyToPlay, IMessageHubService messageHub) : IInitializable, IDisposable
{
    public void Initialize() => messageHub.Subscribe<UiAppLoadingMessages.DestroyAppLoadingScreen>(_ => readyToPlay.TrackReadyToPlay(), this);
    public void Dispose() => messageHub.UnsubscribeAll(this);
}

/// <summary>Remembers what the player last tried to buy with too few gems, for later events.</summary>
sealed class PremiumTrackingListener(IMessageHubService messageHub, IResourcesDataProvider resources) : IInitializable, IDisposable
{
    /// <summary>Null if there was no such attempt.</summary>
    public PremiumFeature? LastAttemptWithoutFunds { get; private set; }

    public void Initialize() => messageHub.Subscribe<ShopUiMessages.ShowPremiumConfirmationMessage>(OnShown, this);
    public void Dispose() => messageHub.UnsubscribeAll(this);

    void OnShown(ShopUiMessages.ShowPremiumConfirmationMessage message)
    {
        if (message.PremiumFeature is { } feature && Math.Abs(feature.GetRequiredAmount()) > resources.GetResourceAmount(ResourceIds.Premium))
            LastAttemptWithoutFunds = feature;
    }
}

/// <summary>Records why the game was reloaded.</summary>
sealed class NetworkTrackingListener(IMessageHubService messageHub, ITrackingService tracking) : IInitializable, IDisposable
{
    /// <summary>Static, as it must outlive the reload.</summary>
    public static ReloadReason? LastReloadReason { get; private set; }

    public void Initialize() => messageHub.Subscribe<ApplicationMessages.OnReload>(message => LastReloadReason = message.Reason, this);
    public void Dispose() => messageHub.UnsubscribeAll(this);

    [OnEngineStart]
    internal static void Reset() => LastReloadReason = null;

    /// <summary>Does nothing yet. Meant to report the state of the connection.</summary>
    public void SendAppConnectionEvent(string status) { }

    public void SendStuckTrackingEvents()
    {
        foreach (var request in TrackingRequestsHelper.GetRequests())
            tracking.SendTrackingEvent(request.TrackingEventId, request.Payload, isBotEvent: false, isFunnelEvent: false);
        TrackingRequestsHelper.Clear();
    }
}

/// <summary>Listens for requests to enter the next chapter, but doesn't report them yet.</summary>
sealed class PvETrackingListener(IMessageHubService messageHub) : IInitializable, IDisposable
{
    public void Initialize() => messageHub.Subscribe<LadderMessages.EnterNextChapterMessage>(static _ => { }, this);
    public void Dispose() => messageHub.UnsubscribeAll(this);
}

/// <summary>Records once that the player was still playing an hour after registration.</summary>
sealed class RetentionTimeTrackingListener(IMessageHubService messageHub, IPlayersDataProvider players, IDateTimeProvider clock) : IInitializable, IDisposable
{
    const string HasSentOneHourRetentionEventKey = "SentOneHourRetentionEvent";

    static readonly TimeSpan oneHour = TimeSpan.FromHours(1);

    bool isSent;

    public void Initialize()
    {
        isSent = PlayerPrefsHelper.GetBool(HasSentOneHourRetentionEventKey);
        messageHub.Subscribe<BattleMessages.MatchStartedMessage>(_ => Check(), this);
        messageHub.Subscribe<BattleMessages.MatchEndedMessage>(_ => Check(), this);
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    void Check()
    {
        if (isSent || clock.UtcNow - players.GetOwnPlayer().RegistrationDate <= oneHour)
            return;
        isSent = true;
        PlayerPrefsHelper.SetBool(HasSentOneHourRetentionEventKey, true);
    }
}
