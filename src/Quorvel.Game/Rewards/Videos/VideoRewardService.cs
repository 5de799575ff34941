using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Records;
using Quorvel.Rewards;

namespace Quorvel.Videos;

public static class VideoRewardMessages
{
    /// <summary>A video is ready to play.</summary>
    public sealed record VideoLoaded : IMessage;

    /// <summary>The player has watched the video to the end.</summary>
    public sealed record VideoFinished(string Placement) : IMessage;

    public sealed record VideoFailed(string Placement, VideoRewardError Error) : IMessage;
}

/// <summary>Lets the player watch videos for rewards, a limited number of times per day and placement.</summary>
public sealed class VideoRewardService(
    IMessageHubService messageHub,
    IRewardService rewards,
    IReceivedRewardService receivedRewards,
    IGameDefinitionDataProvider definitions,
    AdsWrapper ads) : IInitializable, IDisposable
{
    const string Feature = "video_reward_action";

    static readonly LocalLogger logger = new(LoggerGame.Game_VideoReward);

    readonly Dictionary<string, PlacementTrackerVO> placementTrackers = [];

    public bool IsDownloadingVideo => ads.IsDownloadingVideo;
    public bool HasDownloadedVideo => ads.HasDownloadedVideo;

    public void Initialize()
    {
        ads.Initialize();
        messageHub.Subscribe<VideoRewardMessages.VideoFinished>(message => OnVideoFinished(message.Placement), this);
        messageHub.Subscribe<VideoRewardMessages.VideoFailed>(OnVideoFailed, this);
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    /// <summary>Requests a video, unless one is loaded or loading, or the player has reached the daily limit.</summary>
    public void QueueVideoReward(string placement)
    {
        if (IsDownloadingVideo || HasDownloadedVideo)
        {
            logger.Log($"{nameof(QueueVideoReward)}: skipped, a video is already {(IsDownloadingVideo ? "downloading" : "downloaded")}");
            return;
        }

        int remaining = GetOrNewPlacementTracker(placement).RewardsRemaining;
        if (remaining <= 0)
        {
            logger.Log($"{nameof(QueueVideoReward)}: skipped, {nameof(PlacementTrackerVO.RewardsRemaining)} = {remaining}");
            return;
        }
        logger.Log($"{nameof(QueueVideoReward)}: Queuing video for placement '{placement}' with {nameof(PlacementTrackerVO.RewardsRemaining)} = {remaining}");
        ads.RequestVideo();
    }

    public void StartVideo(string placement)
    {
        logger.Log($"{nameof(StartVideo)}: {placement}");
        if (ads.TryPlayVideo(placement, out string error))
            return;
        logger.Log($"Cannot StartVideo because {error}");
        messageHub.Publish(new AlertMessages.ShowInfoMessage(error, null, null));
    }

    /// <summary>The player has declined the video.</summary>
    public void DismissVideo(string placement) => logger.Log($"{nameof(DismissVideo)}: {placement}");

    public PlacementTrackerVO GetOrNewPlacementTracker(string placement)
    {
        if (!placementTrackers.TryGetValue(placement, out var tracker))
            AddPlacementTracker(tracker = new(GetVideoRewardDefinition(placement), placement));
        ResetIfExpired(tracker);
        return tracker;
    }

    public PlacementTrackerVO? GetPlacementTracker(string placement)
    {
        if (!placementTrackers.TryGetValue(placement, out var tracker))
        {
            logger.Error($"tracker for placement '{placement}' does not exist");
            return null;
        }
        ResetIfExpired(tracker);
        return tracker;
    }

    public void AddPlacementTracker(PlacementTrackerVO tracker) => placementTrackers[tracker.Placement] = tracker;
    public IReadOnlyCollection<PlacementTrackerVO> GetPlacementTrackers() => placementTrackers.Values;

    public VideoRewardDefinition GetVideoRewardDefinition(string placement) =>
        definitions.GetAll<VideoRewardDefinition>().FirstOrDefault(definition => definition.Placement == placement)
        ?? throw new InvalidDataException($"The game design has no video for the placement '{placement}'.");

    public void LogIntegration() => ads.LogIntegration();

    /// <summary>Resets the daily limit at midnight, local time. Uses calendar days instead of 24 hours, because days with a clock change have 23 or 25.</summary>
    static void ResetIfExpired(PlacementTrackerVO tracker)
    {
        var today = Time.UtcNow.ToLocalTime().Date;
        var tomorrow = today.AddDays(1).ToUniversalTime();

        // An expiry date far beyond tomorrow stems from a clock that ran ahead, and would lock the player out until then. Time zone changes shift it by up to a day.
        if (today.ToUniversalTime() < tracker.ExpirationDate && tracker.ExpirationDate <= tomorrow.AddDays(1))
            return;
        tracker.RewardsClaimed = 0;
        tracker.ExpirationDate = tomorrow;
    }

    void OnVideoFinished(string placement)
    {
        logger.Log($"{nameof(OnVideoFinished)}: {placement}");
        if (GetPlacementTracker(placement) is not { } tracker)
            return;

        // Count the video before granting its reward: a reward that throws must not be repeatable.
        tracker.RewardsClaimed++;
        var definition = tracker.Definition;
        var gained = rewards.GainRewards(definition.Rewards, tracker, flyingResources: null);
        receivedRewards.HandleReceivedRewards(Feature, definition.Rewards, fromBackend: false, tracker, source: null);
        if (definition.Rewards is [LootContainerReward basket, ..])
            messageHub.Publish(new RewardMessages.ShowLootBoxOpening(basket, gained, basket.GetAssetName()));
    }

    void OnVideoFailed(VideoRewardMessages.VideoFailed message)
    {
        logger.Log($"{nameof(OnVideoFailed)} for placement '{message.Placement}' with error '{message.Error}'");
        messageHub.Publish(new AlertMessages.ShowInfoMessage(Loca.GetText($"{LocaKeys.Base.VideoReward.Error.ErrorKey}.{message.Error}"), null, null));
    }
}

sealed class VideoRewardStateProtoHandler(VideoRewardService videos, VideoRewardConverterService converter) : BaseProtoHandler<VideoRewardStateDto>
{
    protected override void Handle(VideoRewardStateDto message, bool isSocketPush) =>
        message.PlacementTrackers.ForEach(tracker => videos.AddPlacementTracker(converter.Convert(tracker)));
}
