using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Rewards;
using Quorvel.Ui;
using Quorvel.Videos;

namespace Quorvel.Quests;

/// <summary>Offers a chest for watching a video after a battle.</summary>
public sealed class BattleVideoRewardView : UiBehaviour
{
    [Authored] Image rewardIcon = null!;
    [Authored] Text rewardName = null!, collectionState = null!;
    [Authored] DefaultButton collectButton = null!;

    [Inject] readonly VideoRewardService videos = null!;
    [Inject] readonly CollectableLooks looks = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;

    string placement = "";

    /// <summary>Initializes the view once; each battle offers one video.</summary>
    public void Show(string videoPlacement)
    {
        if (placement.Length > 0)
            return;
        placement = videoPlacement;
        var tracker = videos.GetOrNewPlacementTracker(placement);
        var reward = tracker.Definition.Rewards[0];
        var look = looks.Of(reward);
        rewardIcon.Sprite = look.Icon;
        rewardName.Content = look.Title;
        ShowState(tracker);
        collectButton.SetInteractable(tracker.RewardsRemaining > 0, desaturateOnDisable: true);
    }

    void ShowState(PlacementTrackerVO tracker) => collectionState.Content = Loca.GetText(
        LocaKeys.Base.VideoReward.RewardCollectionState, [tracker.RewardsClaimed, tracker.Definition.MaxPlacementsPerDay]);

    /// <summary>Opens the chest's info popup, from which the player starts the video.</summary>
    [AuthoredAction]
    public void Collect()
    {
        videos.QueueVideoReward(placement);
        var reward = videos.GetOrNewPlacementTracker(placement).Definition.Rewards[0];
        messageHub.Publish(new RewardMessages.ShowItemRewardInfo(
            reward, new RewardInfoPopupUiData(reward)
            {
                WatchAdButton = () => videos.StartVideo(placement),
                IsVideoLoaded = () => videos.HasDownloadedVideo,
            }));
    }

    protected override void OnEnabled()
    {
        messageHub.Subscribe<VideoRewardMessages.VideoFinished>(OnVideoFinished, this);

        // Close the popup, because the video won't arrive.
        messageHub.Subscribe<VideoRewardMessages.VideoFailed>(_ => ui.CloseUi(UiViews.Catalogue.LootContainerInfoPopup), this);
    }

    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    protected override void OnDestroyed()
    {
        if (placement.Length > 0 && collectButton.Interactable)
            videos.DismissVideo(placement);
    }

    void OnVideoFinished(VideoRewardMessages.VideoFinished message)
    {
        if (message.Placement != placement)
            return;
        ShowState(videos.GetOrNewPlacementTracker(placement));
        collectButton.SetInteractable(false, desaturateOnDisable: true);
    }
}
