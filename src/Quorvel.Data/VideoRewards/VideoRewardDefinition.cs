namespace Quorvel.Data;

/// <summary>What watching a video at a place in the game gives, and how often a day.</summary>
public sealed class VideoRewardDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    public string Placement { get; set; } = "";
    public int MaxPlacementsPerDay { get; set; }
    public List<IReward> Rewards { get; set; } = [];
}
