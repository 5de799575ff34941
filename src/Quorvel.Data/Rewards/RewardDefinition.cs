using Quorvel.Core;

namespace Quorvel.Data;

public enum RewardLoggerTag
{
    RewardDefinitions = 0,
}

/// <summary>A reward that the game design refers to by ID.</summary>
public sealed class RewardDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    IReward? reward;

    /// <summary>Null until the reward's own record has been loaded.</summary>
    public IReward? GetReward() => reward;

    public void InitializeReward(IReward reward)
    {
        if (this.reward is not null)
            CoreLogger.Error(RewardLoggerTag.RewardDefinitions, $"Setting reward twice for RewardDefinition {DefinitionId}");

        this.reward = reward;
    }
}
