using Quorvel.Data;
using Quorvel.Ladders;

namespace Quorvel.SeasonPass;

/// <summary>The season that runs now.</summary>
public sealed class SeasonPassModel
{
    /// <summary>Counts the seasons; 0 before the first.</summary>
    public long SeasonPassIteration { get; set; }
    public string? Season { get; set; }
    public DateTime EndTime { get; set; }

    /// <summary>What players received of the last season without having claimed it. They see it when the new one is announced.</summary>
    public List<IReward> LeftOver { get; } = [];

    /// <summary>Of the leaderboard, if it had a prize for him: that is among them.</summary>
    public long? PrizeRank { get; set; }
}

public sealed class SeasonPassFreeLadderModel(IGameDefinitionDataProvider definitions) : LadderModel(definitions, LadderIds.SeasonPassFree);

public sealed class SeasonPassPremiumLadderModel(IGameDefinitionDataProvider definitions) : LadderModel(definitions, LadderIds.SeasonPassPremium)
{
    /// <summary>Whether the player owns the premium pass.</summary>
    public bool SeasonPassPurchased { get; set; }
}
