using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>Something that can be had. Usually one of these is set.</summary>
public class CollectableUiData : IUiData
{
    public ResourceDefinition? ResourceDefinition { get; set; }
    public ResourceVO? ResourceVO { get; set; }
    public IReward? Reward { get; set; }
    public UnitDefinition? UnitDefinition { get; set; }
    public PowerUpDefinition? PowerUpDefinition { get; set; }
    public RoomDefinition? RoomDefinition { get; set; }
    public SpellDefinition? SpellDefinition { get; set; }
    public QuestsTabType? QuestType { get; set; }
}

public class RewardInfoPopupUiData : CollectableUiData
{
    public RewardInfoPopupUiData(IReward? reward, object? originEntity = null, bool mergeResourceRewards = false, Action? watchAdButton = null) =>
        (Reward, OriginEntity, MergeResourceRewards, WatchAdButton) = (reward, originEntity, mergeResourceRewards, watchAdButton);

    public object? OriginEntity { get; }
    public bool MergeResourceRewards { get; }

    /// <summary>Where there is one, the player may watch a video for the reward.</summary>
    public Action? WatchAdButton { get; }
}
