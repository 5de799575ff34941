namespace Quorvel.Data;

/// <summary>The rewards for watching a video at a place in the game, and how often they can be claimed per day.</summary>
public sealed class VideoRewardDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    public string Placement { get; set; } = "";
    public int MaxPlacementsPerDay { get; set; }
    public List<IReward> Rewards { get; set; } = [];
}
