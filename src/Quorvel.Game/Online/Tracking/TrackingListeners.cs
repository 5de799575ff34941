using Quorvel.Battle;
using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Ui;

namespace Quorvel.Online;

// They watch for what is worth telling, and keep what the events would say.

sealed class ReadyToPlayTrackingListener(IReadyToPlayTrackingService readyToPlay, IMessageHubService messageHub) : IInitializable, IDisposable
{
    public void Initialize() => messageHub.Subscribe<UiAppLoadingMessages.DestroyAppLoadingScreen>(_ => readyToPlay.TrackReadyToPlay(), this);
    public void Dispose() => messageHub.UnsubscribeAll(this);
}

/// <summary>Remembers what the player wanted to buy with too few gems: later events mention it.</summary>
sealed class PremiumTrackingListener(IMessageHubService messageHub, IResourcesDataProvider resources) : IInitializable, IDisposable
{
    /// <summary>What the player asked for last with too few gems, if he ever did.</summary>
    public PremiumFeature? LastAttemptWithoutFunds { get; private set; }

    public void Initialize() => messageHub.Subscribe<ShopUiMessages.ShowPremiumConfirmationMessage>(OnShown, this);
    public void Dispose() => messageHub.UnsubscribeAll(this);

    void OnShown(ShopUiMessages.ShowPremiumConfirmationMessage message)
    {
        if (message.PremiumFeature is { } feature && Math.Abs(feature.GetRequiredAmount()) > resources.GetResourceAmount(ResourceIds.Premium))
            LastAttemptWithoutFunds = feature;
    }
}

/// <summary>Why the game began anew.</summary>
sealed class NetworkTrackingListener(IMessageHubService messageHub, ITrackingService tracking) : IInitializable, IDisposable
{
    /// <summary>Outlives the reload that it tells of.</summary>
    public static ReloadReason? LastReloadReason { get; private set; }

    public void Initialize() => messageHub.Subscribe<ApplicationMessages.OnReload>(message => LastReloadReason = message.Reason, this);
    public void Dispose() => messageHub.UnsubscribeAll(this);

    [OnEngineStart]
    internal static void Reset() => LastReloadReason = null;

    /// <summary>Would tell how the connection does.</summary>
    public void SendAppConnectionEvent(string status) { }

    public void SendStuckTrackingEvents()
    {
        foreach (var request in TrackingRequestsHelper.GetRequests())
            tracking.SendTrackingEvent(request.TrackingEventId, request.Payload, isBotEvent: false, isFunnelEvent: false);
        TrackingRequestsHelper.Clear();
    }
}

/// <summary>Hears that the player goes on to the next land.</summary>
sealed class PvETrackingListener(IMessageHubService messageHub) : IInitializable, IDisposable
{
    public void Initialize() => messageHub.Subscribe<LadderMessages.EnterNextChapterMessage>(static _ => { }, this);
    public void Dispose() => messageHub.UnsubscribeAll(this);
}

/// <summary>Tells once that the player was still there an hour after his first start.</summary>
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
