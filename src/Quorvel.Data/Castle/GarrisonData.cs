namespace Quorvel.Data;

/// <summary>What the castle produces while the player is away, and the units that guard it.</summary>
public sealed record GarrisonData(GarrisonProductionVO ProductionVO, List<UnitDefinition> Units);

/// <summary>An idle production, with its duration and its products.</summary>
public sealed class GarrisonProductionVO(TimeSpan productionTime)
{
    public TimeSpan ProductionTime { get; } = productionTime;
    public List<RewardProductionVO> RewardProductions { get; } = [];

    public void Add(RewardProductionVO rewardProduction) => RewardProductions.Add(rewardProduction);

    /// <param name="GenerationRate">Units per hour.</param>
    /// <param name="DropChance">The probability, from 0 to 1, that a produced unit is kept.</param>
    public sealed record RewardProductionVO(IReward Reward, float GenerationRate, float DropChance);
}
