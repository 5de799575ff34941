using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Online;

/// <param name="getCurrentFrame">Returns the frame of the running battle.</param>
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

    /// <summary>Of all monsters on the way to the player's larder.</summary>
    public long GetRemainingMonstersHealth(PlayerId player) =>
        getCurrentFrame().State.Monsters.Where(monster => monster.OwnerId == player).Sum(static monster => Math.Max(0, (long)monster.Health.Value));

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

/// <summary>Data about a battle beyond its result.</summary>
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
