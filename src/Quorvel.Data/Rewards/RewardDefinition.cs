using Quorvel.Core;

namespace Quorvel.Data;

public enum RewardLoggerTag
{
    RewardDefinitions = 0,
}

/// <summary>A reward that the game design names by its id.</summary>
public sealed class RewardDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    IReward? reward;

    /// <summary>None before the reward's own record arrived.</summary>
    public IReward? GetReward() => reward;

    public void InitializeReward(IReward reward)
    {
        if (this.reward is not null)
            CoreLogger.Error(RewardLoggerTag.RewardDefinitions, $"Setting reward twice for RewardDefinition {DefinitionId}");

        this.reward = reward;
    }
}
