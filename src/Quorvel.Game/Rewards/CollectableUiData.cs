using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>An item to present. Usually only one of the properties is set.</summary>
public record CollectableUiData : IUiData<CollectableUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.CollectableInfoPopup;
    public static CollectableUiData Sample => new() { UnitDefinition = SampleRewards.Unit };

    public ResourceDefinition? ResourceDefinition { get; init; }
    public ResourceVO? ResourceVO { get; init; }
    public IReward? Reward { get; init; }
    public UnitDefinition? UnitDefinition { get; init; }
    public PowerUpDefinition? PowerUpDefinition { get; init; }
    public RoomDefinition? RoomDefinition { get; init; }
    public SpellDefinition? SpellDefinition { get; init; }
    public QuestsTabType? QuestType { get; init; }

    /// <summary>The step of the arena ladder that grants the item, if any.</summary>
    public LadderStep? LadderStep { get; init; }
}

/// <summary>The data of a popup with details about a reward.</summary>
public sealed record RewardInfoPopupUiData : CollectableUiData, IUiData<RewardInfoPopupUiData>
{
    public static new AssetReferenceUiDefinition View => UiViews.Catalogue.LootContainerInfoPopup;
    public static new RewardInfoPopupUiData Sample => new(SampleRewards.Chest);

    public RewardInfoPopupUiData(IReward? reward) => Reward = reward;

    /// <summary>If set, the player can watch a video to get the reward.</summary>
    public Action? WatchAdButton { get; init; }

    /// <summary>Whether the video is ready to play.</summary>
    public Func<bool>? IsVideoLoaded { get; init; }
}
