using Quorvel.Data;

namespace Quorvel.Rewards;

/// <summary>Answers what screens ask about rewards.</summary>
public interface IRewardDataProvider
{
    string GetNameTranslation(IReward reward);
}
