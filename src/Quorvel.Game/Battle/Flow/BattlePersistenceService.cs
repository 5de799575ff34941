using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Applies the outcome of battles to the player's progress.</summary>
public interface IBattlePersistenceService
{
    /// <summary>Applies the resource changes of the battle, and returns them.</summary>
    (IReadOnlyList<ResourceVO> ResourceChanges, IReadOnlyList<ResourceVO> WinStreakBonus) PredictBattleResourceChanges(
        PlayerId winnerId, bool isReplay);

    void PersistBattle(IReadOnlySimulationFrame battleEndFrame, BattleMessages.MatchEndData matchEndData);
    void ReportMatchStarted(BattleType battleType);
}

public sealed class BattlePersistenceService(
    IPlayerProvider playerProvider,
    IBattleRewardsDataProvider battleRewardsDataProvider,
    IResourceService resourceService,
    IGameDefinitionDataProvider gameDefinitionDataProvider,
    IPlayerService playerService,
    IBattleSimulationDataProvider battleDataProvider,
    BattleInitModel battleInitModel,
    IMessageHubService messageHubService) : IBattlePersistenceService
{
    /// <summary>The calls that would report a battle to a game server.</summary>
    public const string RPC_START_BATTLE = "battle_start", RPC_HANDLE_BATTLE_RESULT = "battle_handle_result";

    public void ReportMatchStarted(BattleType battleType)
    {
        if (battleType == BattleType.Pvp)
            playerService.IncrementPvPMatchesPlayed();
        playerService.IncrementMatchesPlayed();
        playerService.SetLastMatchType(battleType);
    }

    public void PersistBattle(IReadOnlySimulationFrame battleEndFrame, BattleMessages.MatchEndData matchEndData)
    {
        var isReplay = battleInitModel.GetConfig().IsReplay;
        var battleType = battleDataProvider.IsPveBattle() ? BattleType.Pve : BattleType.Pvp;
        foreach (var player in battleEndFrame.State.Players)
        {
            var id = player.OwnerId.Value;
            playerService.UpdateMatchesWonAndWinStreak(
                new PlayerBattleResult
                {
                    PlayerId = id,
                    Replay = isReplay,
                    BattleResult = player.GetHealth() < 1 ? BattleResult.Loss : BattleResult.Win,
                    BattleStats = { [id] = CreateStats(player, matchEndData.BattleStats.GetStatsForPlayer(player.OwnerId)) },
                },
                battleType);
        }

        messageHubService.Publish(new BattleMessages.MatchPersistedMessage(matchEndData));
    }

    public (IReadOnlyList<ResourceVO> ResourceChanges, IReadOnlyList<ResourceVO> WinStreakBonus) PredictBattleResourceChanges(
        PlayerId winnerId, bool isReplay)
    {
        var isPve = battleDataProvider.IsPveBattle();
        var (changes, bonus) = battleRewardsDataProvider.GetResourceChangeByResult(
            winnerId == playerProvider.GetOwnPlayerId(), isPve, isReplay);
        foreach (var change in changes)
            resourceService.ModifyResource(change.DefinitionId, change.Amount);
        if (!isPve)
        {
            foreach (var change in bonus)
                resourceService.ModifyResource(change.DefinitionId, change.Amount);
        }

        return (changes, bonus);
    }

    Data.BattleStats CreateStats(IReadOnlyPlayerEntity player, BattlePlayerStats stats) => new()
    {
        DamageToMonsters = Collect<MonsterDefinition, long>(id => (long)stats.GetDamageDealtToMonster(id)),
        KilledMonsters = Collect<MonsterDefinition, int>(stats.GetKilledMonsterAmount),
        UsedPowerUps = [.. player.GetAllSelectedPowerUpIds()],
        ManaGained = stats.GetManaGained(),
        ManaSpend = stats.GetManaSpend(),
        MaxManaReached = stats.GetMaxManaReached(),
        MaxConcurrentUnitMergeRanks = new(stats.GetMaxConcurrentUnitMergeRanks()),
        UsedSpells = Collect<SpellDefinition, int>(stats.GetUsedSpellAmount),
        SameUnitMerges = Collect<UnitDefinition, int>(stats.GetSameUnitMerges),
        TotalMerges = stats.GetTotalUnitMerges(),
        FrenzyModeWins = stats.GetFrenzyModeWins(),
        ManaPowerUpLevel = new(stats.GetManaPowerUpLevels()),
    };

    /// <summary>Omits counts of zero.</summary>
    Dictionary<string, TCount> Collect<TDefinition, TCount>(Func<string, TCount> count)
        where TDefinition : GameDesignDefinition where TCount : struct, IComparable<TCount> =>
        gameDefinitionDataProvider.GetAllDefinitionIds<TDefinition>()
            .Select(id => KeyValuePair.Create(id, count(id)))
            .Where(entry => entry.Value.CompareTo(default) > 0)
            .ToDictionary();
}
