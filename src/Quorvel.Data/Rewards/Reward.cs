using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Anything that the game grants. Rewards are immutable, so that one can be shared by any number of owners.</summary>
public interface IReward : ISeedProvider
{
    /// <summary>The reward's ID in the game design, which is also the seed of random draws.</summary>
    string? GetRewardId();

    string? GetAssetId();

    string? GetBaseId();

    /// <summary>The name of the asset that shows the reward.</summary>
    string GetAssetName();
}

public readonly record struct RewardBaseData(string? RewardId, string? AssetId, string? BaseId);

public abstract class Reward(RewardBaseData baseData) : IReward
{
    public string? GetRewardId() => baseData.RewardId;

    public string? GetAssetId() => baseData.AssetId;

    public string? GetBaseId() => baseData.BaseId;

    public virtual long GetRandomSeed() => PseudoRandom.GetSeedFromString(baseData.RewardId);

    public virtual string GetAssetName()
    {
        if (!string.IsNullOrEmpty(baseData.AssetId))
            return baseData.AssetId;

        if (!string.IsNullOrEmpty(baseData.BaseId))
            return baseData.BaseId;

        CoreLogger.Warning(LoggerGame.Game_Asset, $"Reward {baseData.RewardId} does not have asset id or base id defined.");
        return "";
    }

    public RewardBaseData CopyBaseData() => baseData;
}

/// <summary>A reward with an amount.</summary>
public abstract class QuantifiableReward(long amount, RewardBaseData baseData) : Reward(baseData)
{
    public long Amount { get; } = amount;

    public abstract QuantifiableReward CopyWithAmount(long amount);
}
