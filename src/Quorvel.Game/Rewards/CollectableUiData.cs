using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>Something that can be had. Usually one of these is set.</summary>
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

    /// <summary>The step of the arena ladder that gives it, if one does.</summary>
    public LadderStep? LadderStep { get; init; }
}

/// <summary>A reward about which the player wants to know more.</summary>
public sealed record RewardInfoPopupUiData : CollectableUiData, IUiData<RewardInfoPopupUiData>
{
    public static new AssetReferenceUiDefinition View => UiViews.Catalogue.LootContainerInfoPopup;
    public static new RewardInfoPopupUiData Sample => new(SampleRewards.Chest);

    public RewardInfoPopupUiData(IReward? reward) => Reward = reward;

    /// <summary>Where there is one, the player may watch a video for the reward.</summary>
    public Action? WatchAdButton { get; init; }

    /// <summary>The video has to come first.</summary>
    public Func<bool>? IsVideoLoaded { get; init; }
}
