using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>
/// Publishes the events of the simulation, which has no access to the message hub: its own
/// messages after each tick, and the changes to the players once per frame.
/// </summary>
public sealed class SimulationEventPublisher(
    IMessageHubService messageHub, IBattleSimulationDataProvider battleDataProvider, IPlayerProvider playerProvider)
{
    /// <summary>Kept during a restart, so that the first frame of the new match publishes what differs from the old one.</summary>
    readonly List<PlayerSnapshot> snapshots = [];
    bool matchEndedPublished;

    public void Initialize(IReadOnlySimulationFrame frame)
    {
        messageHub.Publish(new BattleMessages.MatchStartedMessage(battleDataProvider.IsPveBattle() ? BattleType.Pve : BattleType.Pvp));
        foreach (var player in frame.State.Players)
        {
            messageHub.Publish(new BattleMessages.PlayerHealthChangedMessage(player.OwnerId, player.GetHealth(), OldHealth: 0));
            messageHub.Publish(new BattleMessages.PlayerManaChangedMessage(player.OwnerId, player.GetMana(), IsInitialValue: true));
        }

        matchEndedPublished = false;
    }

    /// <summary>Call after each tick. Messages of the battle's last tick are dropped in favour of <see cref="BattleMessages.MatchEndedMessage"/>.</summary>
    public void PublishSimulationMessages(SimulationFrame frame, bool useSimulationBuffer)
    {
        if (!frame.State.IsSimulationRunning)
            return;

        var messages = frame.State.SimulationMessages;
        for (var i = 0; i < messages.Count; i++)
            Publish(messages[i]);
        if (!useSimulationBuffer)
            frame.State.ClearSimulationMessages();
    }

    /// <summary>Call once per frame, after its ticks.</summary>
    public void Publish(IReadOnlySimulationFrame frame)
    {
        PublishChanges(frame.State);
        if (frame.State.IsSimulationRunning || matchEndedPublished)
            return;

        matchEndedPublished = true;
        messageHub.Publish(new BattleMessages.MatchEndedMessage(new(
            battleDataProvider.GetWinningPlayerId(),
            frame.State.BattleStats,
            frame.State.GetPlayerEntity(playerProvider.GetOwnPlayerId())?.GetAllSelectedPowerUpIds() ?? [])));
    }

    void Publish(IMessage message)
    {
        switch (message)
        {
            case SimulationMessages.WaveStartedMessage m: messageHub.Publish(m); break;
            case SimulationMessages.WavePhaseStartedMessage m:
                CoreLogger.Log(LoggerSimulation.Simulation_System, $"Wave phase started: {m.Phase.Type}");
                messageHub.Publish(m);
                break;
            case SimulationMessages.WavePhaseEndedMessage m:
                CoreLogger.Log(LoggerSimulation.Simulation_System, $"Wave phase ended: {m.Phase.Type}");
                messageHub.Publish(m);
                break;
            case SimulationMessages.PowerUpsAppliedMessage m: messageHub.Publish(m); break;
            case SimulationMessages.PowerUpRemovedMessage m: messageHub.Publish(m); break;
            case SimulationMessages.VisualEffectMessage m: messageHub.Publish(m); break;
            case SimulationMessages.PowerUpShieldChangedMessage m: messageHub.Publish(m); break;
            case SimulationMessages.FrenzyModeToggledMessage m: messageHub.Publish(m); break;
            case SimulationMessages.FrenzyModeKillMessage m: messageHub.Publish(m); break;
            case SimulationMessages.BossSpawnedMessage m: messageHub.Publish(m); break;
            case SimulationMessages.BossRemovedMessage m: messageHub.Publish(m); break;
            case SimulationMessages.PowerUpSelectedMessage m: messageHub.Publish(m); break;
            case SimulationMessages.UnitsMergedMessage m: messageHub.Publish(m); break;
            case SimulationMessages.UnitSoldMessage m: messageHub.Publish(m); break;
            case SimulationMessages.MonstersClearedMessage m: messageHub.Publish(m); break;
            case SimulationMessages.TriggerAnimationMessage m: messageHub.Publish(m); break;
            case SimulationMessages.TriggerSpellAnimationMessage m: messageHub.Publish(m); break;
            case SimulationMessages.WarmupCanBeSkippedMessage m: messageHub.Publish(m); break;
            case SimulationMessages.WarmupSkippedMessage m: messageHub.Publish(m); break;
            case SimulationMessages.ObjectiveManaRewardGained m: messageHub.Publish(m); break;
            case SimulationMessages.PowerUpExperienceLevelUnlocked m: messageHub.Publish(m); break;
            case SimulationMessages.WaveCompletedMessage m: messageHub.Publish(m); break;
            default:
                CoreLogger.Exception(
                    LoggerSimulation.Simulation_General,
                    new NotSupportedException("Simulation message could not be published. Needs to be mapped in the SimulationEventPublisher.PublishSimulationMessages function."));
                break;
        }
    }

    void PublishChanges(IReadOnlySimulationState state)
    {
        // Indexed loops, as this runs in every frame and must not allocate.
        var players = state.Players;
        for (var i = 0; i < players.Count; i++)
        {
            if (FindSnapshot(players[i].OwnerId) is { } before)
                PublishChanges(players[i], before);
        }

        for (var i = 0; i < players.Count; i++)
            PublishUnitCount(players[i].OwnerId, CountUnits(state, players[i].OwnerId));

        for (var i = 0; i < players.Count; i++)
            FindSnapshot(players[i].OwnerId)!.Take(players[i]);
    }

    void PublishChanges(IReadOnlyPlayerEntity player, PlayerSnapshot before)
    {
        var id = player.OwnerId;
        if (player.GetHealth() != before.Health)
            messageHub.Publish(new BattleMessages.PlayerHealthChangedMessage(id, player.GetHealth(), before.Health));
        if (player.GetMana() != before.Mana)
            messageHub.Publish(new BattleMessages.PlayerManaChangedMessage(id, player.GetMana(), IsInitialValue: false));
        if (player.GetShield() != before.Shield)
            messageHub.Publish(new BattleMessages.PlayerShieldChangedMessage(id, player.GetShield(), before.Shield));
        if (player.SpawnedUnitsCount != before.SpawnedUnitsCount)
            messageHub.Publish(new BattleMessages.UnitCostChangedMessage(id, battleDataProvider.GetUnitSpawnManaCost(player.SpawnedUnitsCount)));

        var deck = before.MatchPlayer.Deck;
        for (var i = 0; i < deck.Count; i++)
        {
            var level = player.GetManaPowerUpLevel(deck[i].DefinitionId);
            if (level != before.ManaPowerUpLevels[i])
                messageHub.Publish(new BattleMessages.UnitManaPowerUpLevelChangedMessage(id, deck[i].DefinitionId, level));
        }

        var spells = before.MatchPlayer.InitialSpellData;
        for (var i = 0; i < spells.Count; i++)
        {
            var used = before.SpellAmounts[i] - player.GetAvailableSpellAmount(spells[i].SpellDefinitionId);
            if (used > 0)
                messageHub.Publish(new BattleMessages.SpellCastMessage(id, spells[i].SpellDefinition, used));
        }
    }

    void PublishUnitCount(PlayerId id, int count)
    {
        var before = FindSnapshot(id);
        if (before is null)
            snapshots.Add(before = new PlayerSnapshot(battleDataProvider.GetMatchContext().GetPlayer(id)!));
        else if (before.UnitCount == count)
            return;

        // Always published in the first frame, so that views can initialise themselves with it.
        var isMore = count > before.UnitCount;
        before.UnitCount = count;
        messageHub.Publish(new BattleMessages.UnitsChangedMessage(id, isMore));
    }

    static int CountUnits(IReadOnlySimulationState state, PlayerId id)
    {
        var units = state.Units;
        var count = 0;
        for (var i = 0; i < units.Count; i++)
        {
            if (units[i].OwnerId == id)
                count++;
        }

        return count;
    }

    PlayerSnapshot? FindSnapshot(PlayerId id)
    {
        foreach (var snapshot in snapshots)
        {
            if (snapshot.MatchPlayer.Id == id)
                return snapshot;
        }

        return null;
    }

    /// <summary>The state of a player at the end of the last frame.</summary>
    sealed class PlayerSnapshot(MatchPlayer matchPlayer)
    {
        public MatchPlayer MatchPlayer { get; } = matchPlayer;
        public int[] ManaPowerUpLevels { get; } = new int[matchPlayer.Deck.Count];
        public long[] SpellAmounts { get; } = new long[matchPlayer.InitialSpellData.Count];

        /// <summary>Initially −1, so that even an empty board counts as a change.</summary>
        public int UnitCount { get; set; } = -1;

        public int Health { get; private set; }
        public int Mana { get; private set; }
        public int Shield { get; private set; }
        public int SpawnedUnitsCount { get; private set; }

        public void Take(IReadOnlyPlayerEntity player)
        {
            Health = player.GetHealth();
            Mana = player.GetMana();
            Shield = player.GetShield();
            SpawnedUnitsCount = player.SpawnedUnitsCount;
            for (var i = 0; i < ManaPowerUpLevels.Length; i++)
                ManaPowerUpLevels[i] = player.GetManaPowerUpLevel(MatchPlayer.Deck[i].DefinitionId);
            for (var i = 0; i < SpellAmounts.Length; i++)
                SpellAmounts[i] = player.GetAvailableSpellAmount(MatchPlayer.InitialSpellData[i].SpellDefinitionId);
        }
    }
}
