using Quorvel.Data;
using Quorvel.Ladders;

namespace Quorvel.Battle;

/// <summary>The resource changes that result from battles.</summary>
public interface IBattleRewardsDataProvider
{
    (List<ResourceVO> Changes, List<ResourceVO> Bonus) GetResourceChangeByResult(bool win, bool isPve, bool isReplay);

    /// <summary>In trophies.</summary>
    long GetWinningStreakTrophyBonus();
}

public sealed class BattleRewardsDataProvider(
    IGameDefinitionDataProvider gameDefinitionDataProvider,
    IPlayersDataProvider playersDataProvider,
    IArenaLadderDataProvider arenaLadderDataProvider) : IBattleRewardsDataProvider
{
    GlobalConstantsDefinition WinStreak => gameDefinitionDataProvider.Get<GlobalConstantsDefinition>("winStreak");

    public (List<ResourceVO> Changes, List<ResourceVO> Bonus) GetResourceChangeByResult(bool win, bool isPve, bool isReplay)
    {
        if (isPve)
            return ([Create(ResourceIds.PveTokens, win && !isReplay ? GetTokensPerWin() : 0)], []);
        return win
            ? (arenaLadderDataProvider.GetMaxProgressArena().WinResources, HasWinStreak() ? [Create(ResourceIds.Trophies, GetWinningStreakTrophyBonus())] : [])
            : (arenaLadderDataProvider.GetCurrentProgressArena().LossResources.ConvertAll(LimitLoss), []);
    }

    public long GetWinningStreakTrophyBonus() => (long)WinStreak.GetValue("trophyBonus");

    /// <summary>Limits the loss of trophies, so that a player never drops below an arena already reached.</summary>
    ResourceVO LimitLoss(ResourceVO change)
    {
        if (change.DefinitionId != ResourceIds.Trophies || change.Amount >= 0)
            return change;

        var current = arenaLadderDataProvider.GetCurrentProgress();
        var least = arenaLadderDataProvider.GetCurrentProgressArenaStep().RequiredResourceAmount;
        return Create(ResourceIds.Trophies, Math.Max(current + change.Amount, least) - current);
    }

    bool HasWinStreak() => WinStreak.GetValue("minWonBattlesAmount") <= playersDataProvider.GetOwnPlayer().WinStreak;

    long GetTokensPerWin() => (long)gameDefinitionDataProvider.Get<GlobalConstantsDefinition>("pve").GetValue("tokensPerWin");

    ResourceVO Create(string resourceId, long amount) => new(gameDefinitionDataProvider.GetOrCreate<ResourceDefinition>(resourceId), amount);
}
