using Quorvel.Data;
using Quorvel.Ladders;

namespace Quorvel.SeasonPass;

/// <summary>The current season.</summary>
public sealed class SeasonPassModel
{
    /// <summary>The season's number; 0 before the first one.</summary>
    public long SeasonPassIteration { get; set; }
    public string? Season { get; set; }
    public DateTime EndTime { get; set; }

    /// <summary>Unclaimed rewards of the last season, which the player has already received. They are shown when the new season is announced.</summary>
    public List<IReward> LeftOver { get; } = [];

    /// <summary>The units that <see cref="LeftOver"/> has unlocked.</summary>
    public List<UnitDefinition> NewUnits { get; } = [];

    /// <summary>The leaderboard rank, if it earned a prize, which is then part of <see cref="LeftOver"/>.</summary>
    public long? PrizeRank { get; set; }
}

public sealed class SeasonPassFreeLadderModel(IGameDefinitionDataProvider definitions) : LadderModel(definitions, LadderIds.SeasonPassFree);

public sealed class SeasonPassPremiumLadderModel(IGameDefinitionDataProvider definitions) : LadderModel(definitions, LadderIds.SeasonPassPremium)
{
    /// <summary>Whether the player owns the premium pass.</summary>
    public bool SeasonPassPurchased { get; set; }
}
