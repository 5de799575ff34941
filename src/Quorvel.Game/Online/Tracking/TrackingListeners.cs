using Quorvel.Battle;
using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Online;

// They watch for what is worth telling, and keep what the events would say.

sealed class ReadyToPlayTrackingListener(IReadyToPlayTrackingService readyToPlay, IMessageHubService messageHub) : IInitializable, IDisposable
{
    public void Initialize() => messageHub.Subscribe<UiAppLoadingMessages.DestroyAppLoadingScreen>(_ => readyToPlay.TrackReadyToPlay(), this);
    public void Dispose() => messageHub.UnsubscribeAll(this);
}

/// <summary>Who wanted to buy what he cannot pay.</summary>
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

    public void SendStuckTrackingEvents()
    {
        foreach (var request in TrackingRequestsHelper.GetRequests())
            tracking.SendTrackingEvent(request.TrackingEventId, request.Payload, isBotEvent: false, isFunnelEvent: false);
        TrackingRequestsHelper.Clear();
    }
}

/// <summary>Who still plays an hour after his first start.</summary>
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

/// <summary>What a battle was like, beyond its result.</summary>
sealed class BattleTrackingData
{
    const int None = -1;

    readonly Dictionary<PlayerId, PlayerTrackingData> players = [];

    public int FrenzyModeEnteredCount { get; set; }
    public int FrenzyModeWonCount { get; set; }
    public bool HasSurrendered { get; set; }
    public string? LastEncounteredBossId { get; set; }
    public int LastSpawnedBossAtWave { get; set; } = None;
    public int BossSpawnedAtTick { get; set; }

    public PlayerTrackingData GetPlayerTrackingData(PlayerId player) =>
        players.TryGetValue(player, out var known) ? known : players[player] = new();

    public void Reset()
    {
        (FrenzyModeEnteredCount, FrenzyModeWonCount, HasSurrendered) = (0, 0, false);
        (LastEncounteredBossId, LastSpawnedBossAtWave, BossSpawnedAtTick) = (null, None, 0);
        players.Clear();
    }
}

sealed class PlayerTrackingData
{
    public int RemainingMonstersHp { get; set; }
    public int BossStartHp { get; set; }
    public int BossFinalHp { get; set; }
    public int BossRemovedAtTick { get; set; }
}

/// <param name="getCurrentFrame">Of the battle that runs.</param>
sealed class BattleTrackingListener(IMessageHubService messageHub, IPlayerProvider players, Func<IReadOnlySimulationFrame> getCurrentFrame) : IInitializable, IDisposable
{
    public BattleTrackingData Data { get; private set; } = new();

    public bool HasBossSpawnedInCurrentWave => Data.LastSpawnedBossAtWave >= 0 && Data.LastSpawnedBossAtWave == getCurrentFrame().State.GetCurrentWave();

    public void Initialize()
    {
        Data = new();
        messageHub.Subscribe<BattleMessages.RestartBattleMessage>(_ => Data.Reset(), this);
        messageHub.Subscribe<BattleMessages.SurrenderMessage>(message => Data.HasSurrendered |= IsOwn(message.PlayerId), this);
        messageHub.Subscribe<SimulationMessages.BossSpawnedMessage>(OnBossSpawned, this);
        messageHub.Subscribe<SimulationMessages.BossRemovedMessage>(OnBossRemoved, this);
        messageHub.Subscribe<SimulationMessages.FrenzyModeToggledMessage>(message => Data.FrenzyModeEnteredCount += message.IsActive ? 1 : 0, this);
        messageHub.Subscribe<SimulationMessages.FrenzyModeKillMessage>(OnFrenzyModeKill, this);
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    bool IsOwn(PlayerId player) => player == players.GetOwnPlayerId();

    void OnBossSpawned(SimulationMessages.BossSpawnedMessage message)
    {
        var frame = getCurrentFrame();
        var player = Data.GetPlayerTrackingData(message.PlayerId);
        (player.RemainingMonstersHp, player.BossStartHp) = (message.RemainingMonstersHp, message.BossStartHp);
        (Data.BossSpawnedAtTick, Data.LastSpawnedBossAtWave) = ((int)frame.Tick, (int)frame.State.GetCurrentWave());
        Data.LastEncounteredBossId = message.BossDefinitionId;
    }

    void OnBossRemoved(SimulationMessages.BossRemovedMessage message)
    {
        var player = Data.GetPlayerTrackingData(message.PlayerId);
        (player.BossRemovedAtTick, player.BossFinalHp) = ((int)getCurrentFrame().Tick, message.BossFinalHp);
    }

    void OnFrenzyModeKill(SimulationMessages.FrenzyModeKillMessage message)
    {
        if (IsOwn(message.PlayerId) && message.KillCount == getCurrentFrame().State.GetFrenzyModeRequiredKills())
            Data.FrenzyModeWonCount++;
    }
}
